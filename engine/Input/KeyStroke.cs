namespace Vek.Engine.Input;

/// <summary>One press or auto-repeat of a key, with the modifiers that were held at its moment, however long the frame was.</summary>
/// <param name="TextIndex">The index in the frame's text at which the key was pressed.</param>
public readonly record struct KeyStroke(Key Key, bool HasControl, bool HasShift, int TextIndex);
