using Vek.Core.Events;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Physics;

namespace Grimtread.Client.Tutorial.Markers;

/// <summary>Switches the ground pointers of the moving stages on or off.</summary>
public sealed class TutorialPointerEvent(bool isEnabled) : Event
{
    public bool IsEnabled => isEnabled;
}

/// <summary>Arrows on the ground for a player who takes long. Once switched on, they fade in while a vehicle is near.</summary>
public sealed class TutorialPointer : Component
{
    private const float FadeInSpeed = 3f;
    private const float FadeOutSpeed = 8f;

    public required Renderer Renderer;
    public required Collider Collider;

    private readonly EventObserver<TutorialPointerEvent> _eventObserver = new();
    private float _alpha;
    private int _collidersInside;

    protected override void OnCreated()
    {
        _eventObserver.Subscribe(OnPointerEvent);
        Renderer.IsEnabled = false;
    }

    protected override void OnTriggerEnter(Collider other) => _collidersInside++;

    protected override void OnTriggerExit(Collider other) => _collidersInside--;

    protected override void OnUpdate()
    {
        var (target, speed) = Collider.IsEnabled && _collidersInside > 0 ? (1f, FadeInSpeed) : (0f, FadeOutSpeed);
        _alpha = float.Lerp(_alpha, target, Math.Min(FrameTime.Delta * speed, 1f));
        var material = Renderer.Material!;
        material.Color = material.Color.WithAlpha(_alpha);
    }

    protected override void OnDestroyed() => _eventObserver.Unsubscribe();

    private void OnPointerEvent(TutorialPointerEvent e)
    {
        if (e.IsEnabled)
            (Renderer.IsEnabled, _alpha) = (true, 0f);
        else
            Collider.IsEnabled = false;
    }
}
