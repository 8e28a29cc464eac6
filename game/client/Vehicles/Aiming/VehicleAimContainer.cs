using Grimtread.Model.Abilities;
using Grimtread.Model.Vehicles;
using Vek.Engine.Templates;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>
/// Holds the hero's two aim indicators and switches between them. They are created on first use, so other vehicles have no indicators.
/// </summary>
public sealed class VehicleAimContainer : VehiclePart
{
    private readonly Dictionary<(AimType Kind, bool IsAbility), VehicleAim> _indicators = [];

    public VehicleAim? RegularAim { get; private set; }

    public VehicleAim? AbilityAim { get; private set; }

    public static string TemplateOf(AimType kind) => "aim_" + kind.ToString().ToLowerInvariant();

    public void RefreshAimEnable()
    {
        AbilityAim?.IsChosen = Behaviour.IsUsingAbility;
        RegularAim?.IsChosen = !Behaviour.IsUsingAbility;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Behaviour.OnAbilitySetup += OnAbilitySetup;
        Behaviour.OnChangeAbilityUsing += RefreshAimEnable;
    }

    protected override void OnSetup()
    {
        if (!Behaviour.IsHeroOwner)
            return;

        if (Config.Aim is AimType.Undefined or AimType.Multiposition or AimType.Empty)
            throw new ArgumentOutOfRangeException(nameof(Config.Aim), Config.Aim, "A gun cannot have this aim type");

        RegularAim = Choose(Config.Aim, null);
        RefreshAimEnable();
    }

    protected override void StopUpdate()
    {
        AbilityAim?.IsChosen = false;
        RegularAim?.IsChosen = false;
        AbilityAim = RegularAim = null;
    }

    private void OnAbilitySetup(AbilityConfig? ability)
    {
        if (ability == null || !Behaviour.IsHeroOwner)
            return;

        if (ability.Aim is AimType.Undefined or AimType.Dynamic)
            throw new ArgumentOutOfRangeException(nameof(ability), ability.Aim, "An ability cannot have this aim type");

        AbilityAim?.IsChosen = false;
        AbilityAim = Choose(ability.Aim, ability);
        RefreshAimEnable();
    }

    private VehicleAim Choose(AimType kind, AbilityConfig? ability)
    {
        if (!_indicators.TryGetValue((kind, ability != null), out var indicator))
            _indicators[(kind, ability != null)] = indicator = ObjectTemplates.Create(TemplateOf(kind), Transform)!.Get<VehicleAim>()!;

        indicator.Setup(ability);
        return indicator;
    }
}
