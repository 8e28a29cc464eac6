using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Battle.MapObjects.Structures;

/// <summary>The view of a loot container.</summary>
public sealed class ContainerBehaviour : StructureBehaviour
{
    public SceneObject ObjectTutorial = null!;

    public override Type CharacterType => Type.Container;

    public override float ViewRadius => 0;

    /// <summary>Shows the marker with which the tutorial points at the container.</summary>
    public void AsTutorial() => ObjectTutorial.SetActive(true);

    protected override void OnCreated()
    {
        base.OnCreated();
        ObjectTutorial.SetActive(false);
        OnDie += () => Battle.ObjectFactory.SpawnTurretDeathAudioEffect(Character.Position.ToVector3());
    }
}
