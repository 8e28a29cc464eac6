namespace Vek.Network.TransmitProtocol;

/// <summary>Limits the nesting depth of one kind of value on the current thread. Otherwise a peer could cause a stack overflow.</summary>
internal readonly struct Nesting<TKind> : IDisposable
{
    [ThreadStatic]
    private static int _depth;

    public static Nesting<TKind> Enter(int maxDepth)
    {
        if (_depth == maxDepth)
            throw new InvalidDataException($"More than {maxDepth} values of the kind {typeof(TKind).Name} are nested.");

        _depth++;
        return default;
    }

    public void Dispose() => _depth--;
}
