using Vek.Core.Logging;
using Vek.Core.Tasks;

namespace Grimtread.Model.Loading;

/// <summary>Deletes the cached config files, which another code version would not understand.</summary>
public sealed class ClearConfigsTask : SubscribableTask<ClearConfigsTask>
{
    protected override void Activate()
    {
        base.Activate();
        var folder = SavedConfigs.Root;
        foreach (var path in Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories) : [])
        {
            try
            {
                File.Delete(path);
                Log.Info("config :: config file '" + path + "' removed");
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Error("config :: error while removing config file '" + path + "': " + exception.Message);
            }
        }

        Complete();
    }
}
