namespace Vek.Engine.Routines;

internal enum RoutinePhase
{
    FixedStep,
    Update,
    EndOfFrame,
}
