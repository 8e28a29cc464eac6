using Vek.Core.Events;

namespace Vek.Toolkit.Cloud;

/// <summary>The window gained or lost the input focus.</summary>
public sealed class ApplicationFocusEvent(bool isFocus) : Event
{
    public bool IsFocus { get; } = isFocus;
}
