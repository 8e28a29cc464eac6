/*
 * Checks deep copying on a graph that refers to itself through a list, a dictionary key and an
 * array, then on a list holding a class without the serializable mark.
 */
using Vek.Core.Configuration;

namespace Vek.Core.Tests.Configuration;

public sealed class ObjectCopierTests
{
    [Fact]
    public void A_deep_copy_shares_no_objects_with_its_source()
    {
        var node = new Node("root");
        node.Links.Add(node);
        // Node inherits reference equality, so the lookup copy.ByNode[copy] below succeeds only if
        // the copied dictionary files its entry under the new object's own hash.
        node.ByNode[node] = [node, new Node("leaf")];

        var copy = ObjectCopier.Clone(node);

        Assert.NotSame(node, copy);
        Assert.Equal("root", copy.Name);
        Assert.Same(copy, copy.Links.Single());
        Assert.Same(copy, copy.ByNode[copy][0]);
        Assert.Equal("leaf", copy.ByNode[copy][1].Name);
        Assert.NotSame(node.ByNode[node][1], copy.ByNode[copy][1]);
        Assert.Null(ObjectCopier.Clone<Node?>(null));
    }

    [Fact]
    public void A_class_that_does_not_allow_it_is_not_copied()
    {
        List<object> mixed = [new Version(1, 2), new Undeclared()];
        // The error must name Undeclared, the second element, so the Version before it is not what
        // stops the copy.
        var error = Assert.Throws<InvalidOperationException>(() => ObjectCopier.Clone(mixed));

        Assert.Contains(nameof(Undeclared), error.Message);
    }

    [Serializable]
    private sealed class Node(string name)
    {
        public readonly List<Node> Links = [];
        public readonly Dictionary<Node, Node[]> ByNode = [];
        private readonly string _name = name;

        public string Name => _name;
    }

    private sealed class Undeclared;
}
