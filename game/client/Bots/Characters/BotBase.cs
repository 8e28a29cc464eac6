using Grimtread.Client.Battle.Characters;

namespace Grimtread.Client.Bots.Characters;

/// <summary>A team's base in the base-destroy mode.</summary>
public sealed class BotBase(StandardCharacterBehaviour character) : CharacterAdapter(character);
