using Grimtread.Client.Battle.Characters;

namespace Grimtread.Client.Bots.Characters;

/// <summary>A power-up box that can be shot open.</summary>
public sealed class BotContainer(StandardCharacterBehaviour container) : CharacterAdapter(container)
{
    public override bool IsVisible => true;

    public override bool IsValid => HasView && View.IsValid;
}
