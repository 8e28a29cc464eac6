namespace Vek.Simulation.Behaviours;

/// <summary>Says how much something is worth doing now.</summary>
public interface IUtility
{
    float UtilityValue { get; }

    void Reset();
}

/// <summary>Says when it is time to choose again.</summary>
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
