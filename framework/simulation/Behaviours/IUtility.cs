namespace Vek.Simulation.Behaviours;

/// <summary>Provides the utility score of an action.</summary>
public interface IUtility
{
    float UtilityValue { get; }

    void Reset();
}

/// <summary>Decides when a utility selector should choose again.</summary>
public interface IRecheckUtility
{
    bool NeedRecheck { get; }

    void Reset();
}

public sealed class UtilityProvider(Func<float> utilityValueProvider) : IUtility
{
    public float UtilityValue => utilityValueProvider();

    public void Reset()
    {
    }
}
