using Vek.Engine.Objects;

namespace Grimtread.Client.UI;

/// <summary>Provides the cancellation token that ends an object's asynchronous sequences when the object is destroyed.</summary>
public sealed class ObjectLifetime : Component
{
    private readonly CancellationTokenSource _source = new();

    /// <summary>The token of the component's object. Awaited steps outlive their object unless they are given one.</summary>
    public static CancellationToken Of(Component component) =>
        component.Exists() ? component.Object.GetOrAdd<ObjectLifetime>()._source.Token : new CancellationToken(canceled: true);

    protected override void OnDestroyed() => _source.Cancel();
}
