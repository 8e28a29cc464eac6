namespace Vek.Core.Collections;

/// <summary>Computes a trimmed mean: samples are kept sorted, and outliers are discarded when the sample limit is reached.</summary>
public sealed class AverageContainer
{
    private readonly List<double> _samples = [];
    private readonly int _minSamplesAmount;
    private readonly int _recalcSamplesAtAmount;

    /// <param name="minSamples">Number of middle samples that are averaged, and that remain after trimming.</param>
    /// <param name="recalcSamplesAt">The count at which the samples are trimmed.</param>
    public AverageContainer(int minSamples, int recalcSamplesAt)
    {
        _minSamplesAmount = minSamples;
        _recalcSamplesAtAmount = recalcSamplesAt;
    }

    /// <summary>The trimmed mean as of the last added sample. Not reset by <see cref="Clear"/>.</summary>
    public double AvgValue { get; private set; }

    public void AddSample(double newSample)
    {
        InsertSample(newSample);
        RemoveUnusedSamples();
        AvgValue = TrimmedMean();
    }

    public void Clear() => _samples.Clear();

    public void InsertSample(double newSample)
    {
        var index = _samples.BinarySearch(newSample);
        _samples.Insert(index < 0 ? ~index : index, newSample);
    }

    /// <summary>Once the sample limit is reached, trims both ends equally. An odd remainder is taken from the low end.</summary>
    public void RemoveUnusedSamples()
    {
        var unused = _samples.Count - _minSamplesAmount;
        if (_samples.Count < _recalcSamplesAtAmount || unused < 1)
            return;

        var largest = unused / 2;
        _samples.RemoveRange(_samples.Count - largest, largest);
        _samples.RemoveRange(0, unused - largest);
    }

    private double TrimmedMean()
    {
        var taken = Math.Min(_samples.Count, _minSamplesAmount);
        var skipped = (_samples.Count - taken) / 2;
        var sum = 0.0;
        for (var i = skipped; i < skipped + taken; i++)
            sum += _samples[i];

        return sum / taken;
    }
}
