using System.Reflection;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Ammunition;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Server;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;

namespace Grimtread.Server.Tests.Battle;

/// <summary>
/// Sends requests of every type that the room handles. Each reads itself from endless data, which is random, extreme or borrowed from the
/// battle: ids of characters and of the player's gun, and a destination to which the player's vehicle keeps for a while.
/// </summary>
internal sealed class HostileClient(TestBattleServer server, TestPlayer player, int seed) : IReader
{
    private const int MaxLength = 2000; // of one request, in bytes

    private static readonly int[] ExtremeNumbers = [0, 1, -1, int.MinValue, int.MaxValue];
    private static readonly float[] ExtremeFloats = [0, -1, 1e30f, -1e30f, float.NaN, float.PositiveInfinity, float.Epsilon];

    private readonly System.Random _random = new(seed);
    private readonly Type[] _requests = FindRequests(server.Rooms[0]);
    private Vector2 _destination;
    private bool _isNextY;

    public long Position { get; set; }

    public long Limit { get; set; }

    public bool IsEndOfData => false;

    public int Remaining => (int)(MaxLength - Position);

    private IReadOnlyList<Character> Characters => server.World.CharacterSystem.Characters;

    /// <summary>Heads for any place on or off the map.</summary>
    public void Stray() => _destination = new Vector2(_random.Next(-350, 351), _random.Next(-350, 351));

    public void Visit(Character character) => _destination = character.Position;

    public void SendAnything()
    {
        var request = (INetworkRequest)Activator.CreateInstance(Pick(_requests))!;
        Reset();
        try
        {
            request.Deserialize(this);
        }
        catch (Exception)
        {
            return; // a server doesn't pass on what it can't read
        }

        if (request is AmmoInstantiateRequest shot && _random.Next(2) == 0) // random data makes no readable table
            shot.ExtendedUserData.Value = AmmoExtentions.ConfigureAmmoChargingExtendedUserData(Float(), Float(), Float(), Float());

        player.Context?.HandleRequest(request, player, null);
    }

    public void Read(ref bool value) => value = _random.Next(2) == 0;

    public void Read(ref long value) =>
        value = _random.Next(4) > 0 ? TimeInfo.GlobalTimestamp : _random.NextInt64(long.MinValue, long.MaxValue);

    public void Read(ref double value) => value = Pick(ExtremeFloats);

    public void Read(ref float value) => value = Float();

    public void Read(ref int value) => value = _random.Next(8) switch
    {
        < 3 => server.FindVehicle(player.UserId)?.CharacterId ?? 0,
        < 6 => Pick(Characters).CharacterId,
        6 => OrvaneConfigurator.GetBaseAmmoConfigId(player.UserId),
        _ => Pick(ExtremeNumbers),
    };

    /// <summary>Reads the destination's coordinates in turn, and sometimes anything.</summary>
    public void Read(ref short value)
    {
        Advance(sizeof(short));
        value = _random.Next(10) == 0
            ? (short)_random.Next(short.MinValue, short.MaxValue + 1)
            : Converters.PositionConverter.ToShort(_isNextY ? _destination.y : _destination.x);
        _isNextY = !_isNextY;
    }

    public void Read(ref byte value)
    {
        Advance(sizeof(byte));
        value = (byte)_random.Next(_random.Next(2) == 0 ? 8 : 256);
    }

    public void Read(ref string value) => value = new string('x', _random.Next(100));

    public void Read(ref byte[] value, int size)
    {
        Advance(size);
        value = new byte[size];
        _random.NextBytes(value);
    }

    public void Reset() => (Position, _isNextY) = (0, false);

    /// <summary>
    /// Returns the types of the requests that a component of the room handles, except the one that ends the visit. They are sorted, since a
    /// seed must send the same in whatever order the assemblies were loaded.
    /// </summary>
    private static Type[] FindRequests(BaseContext room)
    {
        Type[] types =
        [
            .. AppDomain.CurrentDomain.GetAssemblies().Where(assembly => assembly.GetName().Name!.Split('.')[0] is "Vek" or "Grimtread")
                .SelectMany(assembly => assembly.GetTypes()).Where(type => type is { IsAbstract: false, IsGenericType: false }),
        ];
        var getComponent = typeof(BaseContext).GetMethod(nameof(BaseContext.GetComponent))!;
        var codes = types
            .Where(type => type.IsAssignableTo(typeof(IContextComponent)))
            .Where(type => getComponent.MakeGenericMethod(type).Invoke(room, null) != null)
            .SelectMany(type => type.GetMethods())
            .SelectMany(method => method.GetCustomAttributes<RequestHandlerAttribute>())
            .Select(attribute => attribute.OperationCode).ToHashSet();
        return
        [
            .. types.Where(type => type.IsAssignableTo(typeof(INetworkRequest)) && type.GetConstructor([]) != null
                && type != typeof(LeaveRoomRequest) && codes.Contains(((INetworkRequest)Activator.CreateInstance(type)!).OperationCode))
                .OrderBy(type => type.FullName, StringComparer.Ordinal),
        ];
    }

    private float Float() => _random.Next(2) == 0 ? 20 * _random.NextSingle() : Pick(ExtremeFloats);

    private T Pick<T>(IReadOnlyList<T> values) => values[_random.Next(values.Count)];

    private void Advance(int length)
    {
        Position += length;
        if (length < 0 || Position > MaxLength)
            throw new EndOfStreamException();
    }
}
