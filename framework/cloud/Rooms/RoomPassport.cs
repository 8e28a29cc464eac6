using Vek.Cloud.Messages;
using Vek.Core.Logging;
using Vek.Core.Texts;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Rooms;

/// <summary>
/// A ticket from the lobby into a battle: the battle server's address, the player's room, and the options with which the room is created
/// if it doesn't exist yet.
/// <para>
/// <c>==</c> tells whether two passports open the same room. <see cref="object.Equals(object?)"/> compares references, so look
/// passports up by <see cref="Hash"/>.
/// </para>
/// </summary>
#pragma warning disable CS0660, CS0661
public sealed class RoomPassport
#pragma warning restore CS0660, CS0661
{
    private const int HashLength = 16;

    private string? _hash;

    public RoomPassport(
        string host, int portTcp, int portUdp, string roomName, string token, bool isOfflineMode, IRoomCreationOptions options)
    {
        Host = host;
        PortTcp = portTcp;
        PortUdp = portUdp;
        CreationTimestamp = TimeInfo.GlobalTimestamp;
        RoomName = roomName;
        Token = token;
        IsOfflineMode = isOfflineMode;
        InitialOptions = options;
    }

    internal RoomPassport(RoomPassportParam param)
    {
        JoinType = (Type)param.JoinType.Value;
        Host = param.Host.Value;
        PortUdp = param.PortUdp.Value;
        PortTcp = param.PortTcp.Value;
        CreationTimestamp = param.CreationTimestamp.Value;
        RoomName = param.RoomName.Value;
        Token = param.Token.Value;
        IsOfflineMode = param.IsOfflineMode.Value;
        InitialOptions = param.InitialOptions.Value;
    }

    public enum Type
    {
        Initial = 0,

        /// <summary>The player is returning to an existing room, which is not created if it is missing.</summary>
        Rejoin = 1,
    }

    public Type JoinType { get; set; }

    public string Host { get; }

    public int PortUdp { get; }

    public int PortTcp { get; }

    /// <summary>Creation time as a global timestamp in milliseconds.</summary>
    public long CreationTimestamp { get; }

    public string RoomName { get; }

    /// <summary>The key of the battle's config. It grants access to the battle, so never log it.</summary>
    public string Token { get; }

    /// <summary>True if the room is on the battle server inside the client process.</summary>
    public bool IsOfflineMode { get; }

    public IRoomCreationOptions InitialOptions { get; }

    /// <summary>Identifies the room. Equal for all passports of that room.</summary>
    public string Hash => _hash ??= Tools.MD5($"{RoomName}-{Token}-{CreationTimestamp}")[..HashLength];

    public bool IsValid => RoomName.Length > 0 && Host.Length > 0 && CreationTimestamp > 0;

    public static bool operator ==(RoomPassport? a, RoomPassport? b) => a is null || b is null ? a is null && b is null : a.Hash == b.Hash;

    public static bool operator !=(RoomPassport? a, RoomPassport? b) => !(a == b);

    /// <summary>
    /// Parses the output of <see cref="Serialize"/>. Returns null for empty input, and logs and returns null for invalid input.
    /// </summary>
    public static RoomPassport? Deserialize(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;

        try
        {
            var param = new RoomPassportParam();
            var reader = DataReader.GetBinaryReader(Convert.FromBase64String(text));
            while (!reader.IsEndOfData)
                param.Read(reader);

            return param.Value;
        }
        catch (Exception exception)
        {
            Log.Error($"Cannot deserialize room hash = {Tools.MD5(text)[..HashLength]}, {text.Length} characters");
            Log.Error(exception);
            return null;
        }
    }

    public void SetRejoin() => JoinType = Type.Rejoin;

    public string Serialize()
    {
        var writer = DataWriter.GetBinaryWriter(NetworkConfig.MessageMaxSize);
        new RoomPassportParam { Value = this }.Write(writer);
        return writer.HasOverflowed
            ? throw new InvalidOperationException($"The options of the room {RoomName} do not fit a message.")
            : Convert.ToBase64String(writer.Written);
    }
}
