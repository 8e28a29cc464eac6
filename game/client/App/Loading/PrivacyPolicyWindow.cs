using Vek.Engine.Storage;

namespace Grimtread.Client.App.Loading;

// SHELL(flow)
public static class PrivacyPolicyWindow
{
    public static bool IsApplied => StoredSettings.GetInt("isApplied") == 1;
}
