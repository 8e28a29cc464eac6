/*
 * Keeps a value derived from a base and two sets of modifiers, stored by integer key. Each change
 * goes through a method or setter that calls Recalculate, which rebuilds Value from all current
 * modifiers, so removing one leaves no rounding residue. The nested subclass overrides Recalculate
 * to refresh its cached results in the same step.
 */
using Vek.Core.Logging;

namespace Vek.Core.Unplaced;

/// <summary>A float with keyed additive and multiplicative modifiers: (base + adders) × multipliers.</summary>
public class ModifiableFloat
{
    private readonly Dictionary<int, float> _multipliers = [];
    private readonly Dictionary<int, float> _adders = [];
    private float _baseValue;

    public ModifiableFloat()
        : this(0)
    {
    }

    /// <summary>
    /// The setter calls the virtual Recalculate, so an override runs before its own constructor
    /// body.
    /// </summary>
    public ModifiableFloat(float baseValue) => BaseValue = baseValue;

    public float Value { get; private set; }

    public float BaseValue
    {
        get => _baseValue;
        set
        {
            _baseValue = value;
            Recalculate();
        }
    }

    public float TotalMultiplier
    {
        get
        {
            // Starts at 1, so that without multipliers the sum is left unchanged.
            var product = 1f;
            foreach (var multiplier in _multipliers.Values)
                product *= multiplier;

            return product;
        }
    }

    public float TotalAdder
    {
        get
        {
            var sum = 0f;
            foreach (var adder in _adders.Values)
                sum += adder;

            return sum;
        }
    }

    public void SetMultiplier(int key, float mult)
    {
        _multipliers[key] = mult;
        Recalculate();
    }

    public void SetAdder(int key, float adder)
    {
        _adders[key] = adder;
        Recalculate();
    }

    public void RemoveMultiplier(int key)
    {
        if (_multipliers.Remove(key))
            Recalculate();
        else
            Log.Error("Cannot find multiplier ");
    }

    public void RemoveAdder(int key)
    {
        if (_adders.Remove(key))
            Recalculate();
        else
            Log.Error("Cannot find Adder");
    }

    /// <summary>
    /// Drops the modifiers but keeps the base, which Value then equals.
    /// </summary>
    public void Reset()
    {
        _multipliers.Clear();
        _adders.Clear();
        Recalculate();
    }

    /// <summary>
    /// Base 10 with adders 2 and 3 and multipliers 2 and 1.5 gives 15 * 3 = 45.
    /// </summary>
    protected virtual void Recalculate() => Value = (_baseValue + TotalAdder) * TotalMultiplier;

    /// <summary>A <see cref="ModifiableFloat"/> that also caches its square and reciprocal.</summary>
    public sealed class WithInvAndSqr : ModifiableFloat
    {
        public WithInvAndSqr()
        {
        }

        public WithInvAndSqr(float baseValue)
            : base(baseValue)
        {
        }

        public float SqrValue { get; private set; }

        public float InvValue { get; private set; }

        protected override void Recalculate()
        {
            // Must come first, as the next lines read Value: 4 gives 16 and 0.25, and 0 gives an
            // infinite reciprocal.
            base.Recalculate();
            SqrValue = Value * Value;
            InvValue = 1 / Value;
        }
    }
}
