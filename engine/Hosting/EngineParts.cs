using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.UI;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Engine.Routines;
using Vek.Engine.Scenes;
using Vek.Engine.Sound;

namespace Vek.Engine.Hosting;

/// <summary>Registers the engine's subsystems in the phases of the frame.</summary>
internal static class EngineParts
{
    public static void Join(EngineHost host)
    {
        host.AddSystem(FramePhase.Input, EngineScenes.Advance, int.MinValue);
        PhysicsSpace.Join(host);
        host.AddSystem(FramePhase.FixedStep, FrameCallbacks.RunFixedSteps);
        host.AddSystem(FramePhase.FixedStep, static () => RoutineRunner.Run(RoutinePhase.FixedStep), 200);
        host.AddSystem(FramePhase.Update, FrameCallbacks.RunUpdates);
        host.AddSystem(FramePhase.Update, static () => RoutineRunner.Run(RoutinePhase.Update), 100);
        host.AddSystem(FramePhase.Update, host.MainThread.Run, 200);
        host.AddSystem(FramePhase.Update, Step.Run, 200);
        host.AddSystem(FramePhase.Update, TweenRunner.Run, 300);
        host.AddSystem(FramePhase.Update, Animator.Run, 400);
        host.AddSystem(FramePhase.LateUpdate, FrameCallbacks.RunLateUpdates);
        host.AddSystem(FramePhase.LateUpdate, Removal.RunMarked, int.MaxValue); // destroyed objects are not laid out or rendered
        SceneDrawing.Join(host);
        UISystem.Join(host);
        SoundFrame.Join(host);
        host.AddSystem(FramePhase.EndOfFrame, static () => RoutineRunner.Run(RoutinePhase.EndOfFrame));
        host.AddSystem(FramePhase.EndOfFrame, Removal.RunMarked, int.MaxValue);
    }
}
