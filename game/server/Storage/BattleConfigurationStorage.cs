using Grimtread.Model.Battle;
using Grimtread.Server.Contracts;
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Grimtread.Server.Storage;

/// <summary>Battle configurations as temporary documents. Callbacks run on a bus thread and get null on any failure.</summary>
public static class BattleConfigurationStorage
{
    public static void Save(BattleConfiguration model, Action<string?>? callback) =>
        TemporaryStorage.Save(Write(model), token => callback?.Invoke(string.IsNullOrEmpty(token) ? null : token));

    public static void Load(string token, Action<BattleConfiguration?>? callback) =>
        TemporaryStorage.Load(token, text => callback?.Invoke(Parse(text, "temporary storage for token = " + Secret.Mask(token))));

    /// <summary>
    /// Writes the configuration. A player without human opponents hosts the battle and has been sent all of it, so only what the result is
    /// checked with is stored.
    /// </summary>
    private static string Write(BattleConfiguration model)
    {
        if (model.BattleOpponents?.FindAll(opponent => !opponent.IsBot) is not [var player])
            return JsonConvert.SerializeObject(model, JsonSettings.AutoSettings);

        var outline = new BattleConfiguration
        {
            MapIdentifier = model.MapIdentifier,
            GameMode = model.GameMode,
            GameModifier = model.GameModifier,
            TeamMode = model.TeamMode,
            IsSinglePlay = model.IsSinglePlay,
            BattleOpponents = model.BattleOpponents,
        };
        return JsonConvert.SerializeObject(outline, ResultOpponentConverter.CreateSettings(player.UserId));
    }

    private static BattleConfiguration? Parse(string? text, string logPrefix)
    {
        if (string.IsNullOrEmpty(text))
        {
            Log.Info(logPrefix + ", string empty");
            return null;
        }

        try
        {
            var model = JsonConvert.DeserializeObject<BattleConfiguration>(text, JsonSettings.AutoSettings);
            var isUsable = model?.BattleOpponents is { Count: > 0 };
            Log.Info(logPrefix + (isUsable ? ", callback normal model" : $", callback null, model is null = {model == null}"));
            return isUsable ? model : null;
        }
        catch (Exception exception)
        {
            Log.Info("error response = " + text);
            Log.Error(exception);
            return null;
        }
    }
}
