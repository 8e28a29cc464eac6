namespace Vek.Network.TransmitProtocol;

/// <summary>
/// Counts how deep the current thread is inside values of one kind. Without a limit a peer could nest them until the stack ends the
/// process.
/// </summary>
internal readonly struct Nesting<TKind> : IDisposable
{
    [ThreadStatic]
    private static int _depth;

    public static Nesting<TKind> Enter(int maxDepth)
    {
        if (_depth == maxDepth)
            throw new InvalidDataException($"More than {maxDepth} values of the kind {typeof(TKind).Name} lie inside each other.");

        _depth++;
        return default;
    }

    public void Dispose() => _depth--;
}
