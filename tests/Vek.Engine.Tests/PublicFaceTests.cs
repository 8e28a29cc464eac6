using System.Reflection;
using Vek.Engine.Hosting;

namespace Vek.Engine.Tests;

/// <summary>Checks that the engine's public API exposes no types of its third-party packages.</summary>
public sealed class PublicFaceTests
{
    private const BindingFlags Any =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    [Fact]
    public void No_public_member_exposes_a_third_party_type()
    {
        var seen = typeof(EngineHost).Assembly.GetExportedTypes()
            .SelectMany(type => type.GetMembers(Any))
            .SelectMany(Named, (member, named) => (Member: $"{member.DeclaringType!.Name}.{member.Name}", Named: named))
            .ToList();

        Assert.Contains(seen, use => use.Named == typeof(Vek.Core.Geometry.Vector3));
        Assert.Empty(seen.Where(use => !IsOurs(use.Named)).Select(use => $"{use.Member} names {use.Named.FullName}").Distinct());
    }

    private static bool IsOurs(Type type) => type.Namespace is { } home
        && (home.StartsWith("Vek.", StringComparison.Ordinal) || home == "System" || home.StartsWith("System.", StringComparison.Ordinal));

    private static IEnumerable<Type> Named(MemberInfo member) => member switch
    {
        MethodBase method when method.IsPublic || method.IsFamily || method.IsFamilyOrAssembly =>
            method.GetParameters().Select(parameter => parameter.ParameterType)
                .Append((method as MethodInfo)?.ReturnType ?? typeof(void)).SelectMany(Parts),
        FieldInfo field when field.IsPublic || field.IsFamily || field.IsFamilyOrAssembly => Parts(field.FieldType),
        _ => [],
    };

    private static IEnumerable<Type> Parts(Type type) => type.HasElementType
        ? Parts(type.GetElementType()!)
        : type.IsGenericParameter ? [] : type.GetGenericArguments().SelectMany(Parts).Append(type);
}
