using Vek.Core.Events;

namespace Grimtread.Client.UI.Dialogs;

/// <summary>Raised when the loading pipeline starts over after a disconnect or an error.</summary>
public sealed class SceneLoadingRestartEvent : Event;
