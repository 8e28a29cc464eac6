namespace Vek.Engine.Materials;

/// <summary>
/// The interned name of a uniform ("_Fill") or keyword ("JUMP"). Strings convert implicitly, with a lookup: cache the result in a static
/// field if it is used every frame.
/// </summary>
public readonly record struct ValueName
{
    private static readonly Dictionary<string, int> Ids = [];
    private static readonly List<string> Texts = [];

    private readonly int _id;

    private ValueName(int id) => _id = id;

    public static implicit operator ValueName(string text)
    {
        lock (Ids)
        {
            if (!Ids.TryGetValue(text, out var id))
            {
                Ids[text] = id = Texts.Count;
                Texts.Add(text);
            }

            return new ValueName(id);
        }
    }

    public override string ToString()
    {
        lock (Ids)
            return Texts[_id];
    }
}
