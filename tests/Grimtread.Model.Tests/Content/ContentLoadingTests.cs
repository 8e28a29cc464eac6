using System.Diagnostics;
using Xunit.Abstractions;

namespace Grimtread.Model.Tests.Content;

public sealed class ContentLoadingTests(ITestOutputHelper output)
{
    [Fact]
    public void Every_file_fills_its_storage_without_a_complaint()
    {
        var watch = Stopwatch.StartNew();
        using var content = new ShippedContent();
        output.WriteLine($"first load, with the code still to be compiled: {watch.ElapsedMilliseconds} ms");
        Assert.Empty(content.Complaints);
        Assert.Empty(content.Storages.Where(storage => !storage.Value.ConfigInited).Select(storage => storage.Key));
    }
}
