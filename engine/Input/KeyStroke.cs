namespace Vek.Engine.Input;

/// <summary>One press or auto-repeat of a key, with the modifiers that were held at its moment, however long the frame was.</summary>
public readonly record struct KeyStroke(Key Key, bool HasControl, bool HasShift);
