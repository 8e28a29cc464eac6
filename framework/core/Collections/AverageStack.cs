namespace Vek.Core.Collections;

/// <summary>The mean of the last samples.</summary>
public sealed class AverageStack(int size)
{
    private readonly List<double> _samples = [];

    public int SamplesCount => _samples.Count;

    /// <summary>0 without samples, or when the mean is no finite number.</summary>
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
