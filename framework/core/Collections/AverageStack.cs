namespace Vek.Core.Collections;

/// <summary>Moving average over the most recent samples.</summary>
public sealed class AverageStack(int size)
{
    private readonly List<double> _samples = [];

    public int SamplesCount => _samples.Count;

    /// <summary>The average, or 0 if there are no samples or the result is not finite.</summary>
    public double AvgValue
    {
        get
        {
            var sum = 0.0;
            foreach (var sample in _samples)
                sum += sample;

            var mean = sum / _samples.Count;
            return double.IsFinite(mean) ? mean : 0;
        }
    }

    public void AddSample(double newSample)
    {
        _samples.Add(newSample);
        if (_samples.Count > size)
            _samples.RemoveRange(0, _samples.Count - size);
    }

    public void Clear() => _samples.Clear();
}
