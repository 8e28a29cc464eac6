using Grimtread.Model.Rewards;
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>Carries a <see cref="Reward"/>.</summary>
public sealed class RewardParam : RecordParam<Reward>
{
    private readonly StringParam _jsonData = new();

    /// <summary>The reward; an empty one if its JSON is invalid.</summary>
    public override Reward Value
    {
        get => RewardJson.Read<Reward>(_jsonData.Value, "rewardParam");
        set => _jsonData.Value = RewardJson.Write(value);
    }
}

/// <summary>Carries a <see cref="Rewards.Box"/> and its source.</summary>
public sealed class BoxParam : ParamsCollection
{
    private readonly StringParam _jsonData = new();
    private readonly BoxSourceParam _boxSource = new(RewardSource.Undefined);
    private readonly ByteParam _boxId = new();

    /// <summary>The box; an empty one if its JSON is invalid.</summary>
    public Box Box => RewardJson.Read<Box>(_jsonData.Value, "boxParam");

    public RewardSource RewardSource => _boxSource.Value;

    public byte BoxId => _boxId.Value;

    public void Configurate(Box box, byte boxId, RewardSource rewardSource)
    {
        _jsonData.Value = RewardJson.Write(box);
        _boxSource.Value = rewardSource;
        _boxId.Value = boxId;
    }
}

/// <summary>Carries a <see cref="Gift"/> to its player, without the box that it was made from.</summary>
public sealed class GiftParam : RecordParam<Gift>
{
    public readonly StringParam GiftToken = new();
    public readonly LongParam CreatedTime = new();
    public readonly StringParam TitleKey = new();
    public readonly StringParam DescriptionKey = new();
    public readonly RewardParam Reward = new();
    public readonly ByteParam Type = new();

    /// <summary>The gift; an empty one if nothing was set.</summary>
    public override Gift Value
    {
        get => !IsInitialized ? new Gift() : new Gift
        {
            GiftToken = GiftToken.Value,
            CreatedTime = CreatedTime.Value,
            TitleKey = TitleKey.Value,
            DescriptionKey = DescriptionKey.Value,
            Reward = Reward.Value,
            Type = (GiftType)Type.Value,
        };

        set
        {
            GiftToken.Value = value.GiftToken;
            CreatedTime.Value = value.CreatedTime;
            TitleKey.Value = value.TitleKey;
            DescriptionKey.Value = value.DescriptionKey;
            Reward.Value = value.Reward ?? new Reward();
            Type.Value = (byte)value.Type;
        }
    }
}

/// <summary>A <see cref="Gift"/> as the backend keeps it.</summary>
public sealed class DocumentGiftParam : ParamsCollection
{
    public readonly StringParam Token = new();
    public readonly LongParam Time = new();

    /// <summary>The gift as JSON.</summary>
    public readonly StringParam Data = new();

    /// <summary>Returns the gift, or null if its JSON is invalid. Token and time come from the document, not from the JSON.</summary>
    public Gift? Value(GiftType giftType)
    {
        if (!IsInitialized)
            Log.Error("Can not create gift from params, case they are not initialized");

        var json = Data.Value;
        try
        {
            if (JsonConvert.DeserializeObject<Gift>(json, JsonSettings.AutoSettings) is not { } gift)
                return null;

            gift.Type = giftType;
            gift.GiftToken = Token.Value;
            gift.CreatedTime = Time.Value;
            return gift;
        }
        catch (Exception exception)
        {
            Log.Info("error on document gift parsing = " + json);
            Log.Error(exception);
            return null;
        }
    }
}

/// <summary>Serializes rewards as JSON, with type names for their polymorphic items.</summary>
internal static class RewardJson
{
    public static string Write(object value) => JsonConvert.SerializeObject(value, Formatting.None, JsonSettings.AutoSettings);

    /// <summary>Deserializes a record. Invalid JSON is logged and gives an empty one.</summary>
    public static T Read<T>(string json, string source) where T : new()
    {
        try
        {
            return JsonConvert.DeserializeObject<T>(json, JsonSettings.AutoSettings) ?? new T();
        }
        catch (Exception exception)
        {
            Log.Error($"Error during parsing {source}; _jsonData = {json} exception = {exception.Message}");
            return new T();
        }
    }
}
