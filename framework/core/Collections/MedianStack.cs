
namespace Vek.Core.Collections;

/// <summary>Moving median over the most recent samples.</summary>
public sealed class MedianStack<T>(int size) where T : struct, IComparable<T>
{
    private readonly List<T> _samples = [];
    private readonly List<T> _sortedSamples = [];

    public int SamplesCount => _samples.Count;

    /// <summary>The median (the upper middle sample for an even count), or 0 if there are no samples.</summary>
    public T MedianValue
    {
        get
        {
            if (_samples.Count == 0)
                return default;

            _sortedSamples.Clear();
            _sortedSamples.AddRange(_samples);
            _sortedSamples.Sort();
            return _sortedSamples[_sortedSamples.Count / 2];
        }
    }

    public void AddSample(T newSample)
    {
        if (_samples.Count == size)
            _samples.RemoveAt(0);

        _samples.Add(newSample);
    }

    public void Clear()
    {
        _samples.Clear();
        _sortedSamples.Clear();
    }
}
