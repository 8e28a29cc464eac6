/*
 * Runs two BenchmarkDotNet benchmarks in this process and reports their medians, the allocation of
 * the message variant and the ratio between them. MovementRoundTrip holds both variants: Message
 * goes through the pooled event, NetworkOperationFactory and the binary cache classes, while
 * ByHand writes and reads the same field values with BinaryWriter and BinaryReader on one shared
 * stream. The comparison only holds while both variants carry the same fields, so a change to
 * MovementEvent needs a matching change in ByHand.
 */
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Columns;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Diagnosers;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Loggers;
using BenchmarkDotNet.Reports;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;
using Vek.Core.Geometry;
using Vek.Core.Numbers;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Bench;

/// <summary>Compares the serialization round trip of a vehicle movement message with hand-written code for the same bytes.</summary>
public sealed class MessageBench : Bench
{
    public override string Name => "message";

    public override string Summary => "a movement message written, framed, read and released; ratio to BinaryWriter and BinaryReader";

    public override void Run()
    {
        // Starting from an empty config with a null logger keeps BenchmarkDotNet's own output off
        // the console, so only the figures appear. The in-process toolchain avoids building and
        // starting a separate benchmark program.
        var config = ManualConfig.CreateEmpty()
            .AddJob(Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance))
            .AddColumnProvider(DefaultColumnProviders.Instance)
            .AddDiagnoser(MemoryDiagnoser.Default)
            .AddLogger(NullLogger.Instance)
            .WithArtifactsPath(Path.Combine(Path.GetTempPath(), "grimtread-bench"));

        var summary = BenchmarkRunner.Run<MovementRoundTrip>(config);
        var message = Report(summary, nameof(MovementRoundTrip.Message));
        var byHand = Report(summary, nameof(MovementRoundTrip.ByHand));
        Figure("message", message.ResultStatistics!.Median, "ns");
        Figure("hand-written", byHand.ResultStatistics!.Median, "ns");
        // The statistic is nullable, and -1 shows that no allocation figure was available, as
        // opposed to a true 0.
        Figure("garbage of a message", message.GcStats.GetBytesAllocatedPerOperation(message.BenchmarkCase) ?? -1, "bytes");
        Figure("ratio", message.ResultStatistics.Median / byHand.ResultStatistics.Median, "times");
    }

    /// <summary>
    /// Matches by the benchmark method's name, hence the nameof at the callers. Single throws if a
    /// method has no report or more than one, for example after adding benchmark parameters.
    /// </summary>
    private static BenchmarkReport Report(Summary summary, string method) =>
        summary.Reports.Single(report => report.BenchmarkCase.Descriptor.WorkloadMethod.Name == method);
}

/// <summary>The two benchmarked round trips, message classes and hand-written code, over the same fields and bytes.</summary>
public class MovementRoundTrip
{
    /// <summary>
    /// Maps the range -350 to 350 onto a 16-bit integer, so a coordinate takes two bytes instead of
    /// four and loses some precision. The test positions lie within the range.
    /// </summary>
    private static readonly ShortFloatConverter PositionConverter = new(-350, 350);
    private static readonly ShortFloatConverter UnitConverter = new(-1, 1);

    private readonly BinaryCacheWriter _writer = new(NetworkConfig.MessageMaxSize);
    private readonly BinaryCacheReader _reader = new([]);
    private readonly byte[] _received = new byte[NetworkConfig.MessageMaxSize];

    /// <summary>
    /// The writer and the reader share this stream and therefore its position, which is why ByHand
    /// rewinds before each phase. It wraps a fixed array and can't grow: writing past the end
    /// throws.
    /// </summary>
    private readonly MemoryStream _stream = new(new byte[NetworkConfig.MessageMaxSize]);
    private readonly BinaryWriter _plainWriter;
    private readonly BinaryReader _plainReader;

    public MovementRoundTrip()
    {
        _plainWriter = new BinaryWriter(_stream);
        _plainReader = new BinaryReader(_stream);
        NetworkPool.IsEnabled = true;
        // The code 200 has to match the one that MovementEvent passes to its base class. Creation
        // goes through the pool here too, so received events are pooled like sent ones.
        NetworkOperationFactory.RegisterEvent(200, NetworkPool.GetOperation<MovementEvent>);
    }

    [Benchmark]
    public float Message()
    {
        var sent = NetworkPool.GetOperation<MovementEvent>();
        sent.CharacterId.Value = 17;
        sent.Position.Value = new Vector2(12.5f, -80.25f);
        sent.Aim.Value = new Vector2(0.5f, 0.25f);
        sent.IsAiming.Value = true;
        sent.MoveInput.Value = new Vector2(1, 0);
        sent.Timestamp.Value = 1_700_000_000_000;
        // The writer is reused by every invocation, so it has to be reset or the messages would
        // pile up in it.
        _writer.Reset();
        NetworkOperationFactory.Serialize(_writer, sent);
        sent.Release();

        // Copying to a second buffer stands for the transfer, so the reader doesn't work on the
        // writer's own memory.
        _writer.Written.CopyTo(_received);
        _reader.Load(_received, _writer.Size);
        var received = (MovementEvent)NetworkOperationFactory.Deserialize(_reader)!;
        // Uses the received fields before Release hands the event back. Returning the sum keeps
        // the JIT compiler from dropping the reads as unused work.
        var sum = received.CharacterId.Value + received.Position.Value.x + received.Aim.Value.x + received.MoveInput.Value.x
            + received.Timestamp.Value + (received.IsAiming.Value ? 1 : 0);
        received.Release();
        return sum;
    }

    [Benchmark]
    public float ByHand()
    {
        _stream.Position = 0;
        // The number of bytes that follow this integer: 5 more header bytes, then 4 for the id, 4
        // for each of the three vectors, 1 for the flag and 8 for the timestamp, so 5 + 25 = 30.
        // It has to change with the fields.
        _plainWriter.Write(30);
        _plainWriter.Write((byte)0xF2);
        _plainWriter.Write((byte)200);
        _plainWriter.Write((short)0);
        _plainWriter.Write((byte)0x1E);
        _plainWriter.Write(17);
        Write(new Vector2(12.5f, -80.25f), PositionConverter);
        Write(new Vector2(0.5f, 0.25f), UnitConverter);
        _plainWriter.Write(true);
        Write(new Vector2(1, 0), UnitConverter);
        _plainWriter.Write(1_700_000_000_000L);

        _stream.Position = 0;
        // C# evaluates operands from left to right, so the reads happen in the order of the writes
        // even inside one expression.
        var header = _plainReader.ReadInt32() + _plainReader.ReadByte() + _plainReader.ReadByte() + _plainReader.ReadInt16()
            + _plainReader.ReadByte();
        var id = _plainReader.ReadInt32();
        var position = Read(PositionConverter);
        var aim = Read(UnitConverter);
        var isAiming = _plainReader.ReadBoolean();
        var input = Read(UnitConverter);
        return header + id + position.x + aim.x + input.x + _plainReader.ReadInt64() + (isAiming ? 1 : 0);
    }

    private void Write(Vector2 value, ShortFloatConverter converter)
    {
        _plainWriter.Write(converter.ToShort(value.x));
        _plainWriter.Write(converter.ToShort(value.y));
    }

    /// <summary>
    /// Arguments are evaluated from left to right, so x is read before y, as Write wrote them.
    /// </summary>
    private Vector2 Read(ShortFloatConverter converter) =>
        new(converter.ToFloat(_plainReader.ReadInt16()), converter.ToFloat(_plainReader.ReadInt16()));

    [IgnoreRegistration]
    public sealed class MovementEvent() : NetworkEvent<MovementEvent>(200)
    {
        public readonly IntParam CharacterId = new();
        public readonly ShortVector2Param Position = new(PositionConverter, PositionConverter, isOptional: true);
        public readonly ShortVector2Param Aim = new(UnitConverter, UnitConverter, isOptional: true);
        public readonly BoolParam IsAiming = new(isOptional: true);
        public readonly ShortVector2Param MoveInput = new(UnitConverter, UnitConverter, isOptional: true);
        public readonly LongParam Timestamp = new();
    }
}
