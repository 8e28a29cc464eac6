using Vek.Network;

namespace Vek.Testing;

/// <summary>Checks for messages that replace each other: of two with the same code, a process knows the one that it registers last.</summary>
public static class MessageCodes
{
    /// <summary>Fails if messages in these types' assemblies share a code. Requests, responses and events have separate codes.</summary>
    public static void AssertUnique(params Type[] types)
    {
        var clashes = types.SelectMany(type => type.Assembly.GetTypes())
            .Where(type => type.IsAssignableTo(typeof(INetworkOperation)) && !type.IsAbstract)
            .Select(type => (INetworkOperation)Activator.CreateInstance(type)!)
            .GroupBy(message => (message.Type, message.OperationCode), message => message.GetType())
            .Where(messages => messages.Count() > 1)
            .Select(messages => $"{messages.Key}: {string.Join(", ", messages)}");
        Assert.True(!clashes.Any(), string.Join('\n', clashes));
    }
}
