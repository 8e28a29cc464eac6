using Grimtread.Client.Battle.Events;

namespace Grimtread.Client.Battle.Characters;

/// <summary>Raises <see cref="HealthChangedEvent"/> when the health of a view's character changes.</summary>
public sealed class HealthWatcher
{
    private readonly StandardCharacterBehaviour _view;
    private int _lastHealth;

    /// <summary>Subscribes for the life of the view, so create it once, when the view is created.</summary>
    public HealthWatcher(StandardCharacterBehaviour view)
    {
        _view = view;
        view.OnSetup += () => _lastHealth = view.Character.Health;
        view.OnFrameUpdate += Check;
    }

    public event Action? Healed;

    private void Check(float deltaTime)
    {
        var change = _view.Character.Health - _lastHealth;
        if (change == 0)
            return;

        _lastHealth += change;
        new HealthChangedEvent(_view, change).Launch();
        if (change > 0)
            Healed?.Invoke();
    }
}
