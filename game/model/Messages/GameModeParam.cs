/*
 * Binds GameMode to a short network parameter that defaults to Undefined, -1.
 */
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

public sealed class GameModeParam(bool isOptional) : GenericShortParam<GameMode>(GameMode.Undefined, isOptional)
{
    public GameModeParam()
        : this(false)
    {
    }
}
