/*
 * Binds GameModifier to a short network parameter that defaults to Undefined, 0.
 */
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

public sealed class GameModifierParam(bool isOptional) : GenericShortParam<GameModifier>(GameModifier.Undefined, isOptional)
{
    public GameModifierParam()
        : this(false)
    {
    }
}
