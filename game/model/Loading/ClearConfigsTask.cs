using Vek.Core.Logging;
using Vek.Core.Tasks;

namespace Grimtread.Model.Loading;

/// <summary>Deletes the saved copies of configuration files: another version of the code would not understand them.</summary>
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
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                Log.Error("config :: error while removing config file '" + path + "': " + failure.Message);
            }
        }

        Complete();
    }
}
