/*
 * Collects the settings with the note from the XML documentation of Grimtread.Model and searches
 * the compiled code of three assemblies for calls of their getters. ReadingsIn goes through the
 * method bodies of an assembly, CalledMethods finds the tokens of the methods that a body calls,
 * and NameOf turns tokens into names. The assemblies are read as plain files, without being run.
 * The result rests on NameOf spelling a property just as the XML file does, with dots between
 * namespace, types and member.
 */
using System.Reflection.Emit;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Xml.Linq;

namespace Grimtread.Tools.Tests;

/// <summary>Tests the note "Accepted, but unused" at the settings of the game's configuration against the compiled code.</summary>
public sealed class UnusedSettingsTests
{
    /// <summary>
    /// Tells for each instruction what kind of operand follows it, which CalledMethods needs to
    /// find the start of the next one. The public fields of OpCodes are the instructions
    /// themselves, so reflection yields the whole table.
    /// </summary>
    private static readonly Dictionary<short, OperandType> Operands = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value, code => code.OperandType);

    // The tools also read what they only write back.
    private static readonly string[] Readers = ["Grimtread.Model", "Grimtread.Server", "Grimtread.Client"];

    [Fact]
    public void No_code_reads_a_setting_that_is_called_unused()
    {
        // The XML file lies beside the assembly and names a property "P:Namespace.Type.Name". The
        // first two characters are cut off, so the note belongs on properties only.
        var unused = XDocument.Load(Path.ChangeExtension(typeof(Grimtread.Model.Application).Assembly.Location, ".xml"))
            .Descendants("member").Where(member => member.Value.Contains("Accepted, but unused"))
            .Select(member => ((string)member.Attribute("name")!)["P:".Length..]).ToHashSet();
        var mistakes =
            from assembly in Readers
            from reading in ReadingsIn(Path.Combine(AppContext.BaseDirectory, assembly + ".dll"))
            where unused.Contains(reading.Property)
            select $"{reading.Reader} reads {reading.Property}";

        // Without this, a reworded note would leave nothing to look for and the next check would
        // pass for the wrong reason.
        Assert.NotEmpty(unused);
        Assert.False(mistakes.Any(), string.Join('\n', mistakes.Distinct()));
    }

    private static List<(string Reader, string Property)> ReadingsIn(string file)
    {
        using var assembly = new PEReader(File.OpenRead(file));
        var metadata = assembly.GetMetadataReader();
        var readings = new List<(string, string)>();
        foreach (var handle in metadata.MethodDefinitions)
        {
            // The address is 0 for methods without a body, such as abstract ones.
            var address = metadata.GetMethodDefinition(handle).RelativeVirtualAddress;
            if (address == 0)
                continue;

            // Reading a property is a call of its getter, so "Type.get_Name" becomes "Type.Name"
            // to match the documentation.
            readings.AddRange(
                from called in CalledMethods(assembly.GetMethodBody(address).GetILBytes()!)
                let name = NameOf(metadata, called)
                where name.Contains(".get_")
                select (NameOf(metadata, handle), name.Replace(".get_", ".")));
        }

        return readings;
    }

    /// <summary>
    /// Steps through the code one instruction at a time. The steps must be exact, or bytes of an
    /// operand would be taken for instructions. For example, in 02 28 and four bytes of token and
    /// 2A, the first has no operand, the call at 1 has its token at 2, and the return at 6 ends the
    /// loop at 7.
    /// </summary>
    private static IEnumerable<EntityHandle> CalledMethods(byte[] code)
    {
        for (var at = 0; at < code.Length;)
        {
            // Instructions of two bytes start with FE. FE 16 becomes 0xFE16, which the cast wraps
            // to -490, the negative number that OpCode.Value has for it.
            var isLong = code[at] == 0xFE;
            var operand = Operands[isLong ? (short)(0xFE00 | code[at + 1]) : code[at]];
            at += isLong ? 2 : 1;
            // Besides calls, this kind covers taking the address of a method, so a getter that is
            // turned into a delegate counts as well. The position stays at the token, which is
            // skipped below.
            if (operand == OperandType.InlineMethod)
                yield return MetadataTokens.EntityHandle(BitConverter.ToInt32(code, at));

            // A switch holds a count and then four bytes for each target, so three targets take 4
            // + 4 * 3 = 16 bytes. The last case covers tokens, long branches, 32-bit integers and
            // short floats.
            at += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }

    /// <summary>Returns the full name of a type or method, or of a generic one only its last part.</summary>
    private static string NameOf(MetadataReader metadata, EntityHandle handle)
    {
        switch (handle.Kind)
        {
            case HandleKind.MethodDefinition:
                var method = metadata.GetMethodDefinition((MethodDefinitionHandle)handle);
                return $"{NameOf(metadata, method.GetDeclaringType())}.{metadata.GetString(method.Name)}";
            case HandleKind.MemberReference:
                var member = metadata.GetMemberReference((MemberReferenceHandle)handle);
                return $"{NameOf(metadata, member.Parent)}.{metadata.GetString(member.Name)}";
            case HandleKind.TypeDefinition:
                var type = metadata.GetTypeDefinition((TypeDefinitionHandle)handle);
                // A nested type has no namespace of its own in the metadata, so the name is built
                // from the outermost type inwards.
                var outer = type.IsNested ? NameOf(metadata, type.GetDeclaringType()) : metadata.GetString(type.Namespace);
                return $"{outer}.{metadata.GetString(type.Name)}";
            case HandleKind.TypeReference:
                var reference = metadata.GetTypeReference((TypeReferenceHandle)handle);
                // For a nested type, the scope is the type around it. Otherwise it is where the
                // type comes from, such as an assembly, and the namespace stands in the reference
                // itself.
                var scope = reference.ResolutionScope.Kind == HandleKind.TypeReference
                    ? NameOf(metadata, reference.ResolutionScope)
                    : metadata.GetString(reference.Namespace);
                return $"{scope}.{metadata.GetString(reference.Name)}";
            // Constructed generic types arrive here, so a getter of theirs is named just
            // ".get_Name".
            default:
                return "";
        }
    }
}
