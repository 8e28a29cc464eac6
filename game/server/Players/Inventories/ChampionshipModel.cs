using Grimtread.Model.Championships;
using Grimtread.Model.Rules;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Players;
using Code = Grimtread.Model.Accounts.InventoryCode.Championship;

namespace Grimtread.Server.Players.Inventories;

/// <summary>The player's current championship: a view of that section of the saved profile.</summary>
public sealed class ChampionshipModel(Inventory inventory, SaveModel.Championship saved)
{
    private readonly InventoryItem<long> _startTimestamp =
        inventory.ServerItem(Code.StartTimestamp, () => saved.StartTimestamp, value => saved.StartTimestamp = value);

    private readonly InventoryItem<List<Participant>> _participants =
        inventory.ServerItem(Code.Participants, () => saved.Participants, value => saved.Participants = value);

    private readonly InventoryItem<bool> _isAvailable =
        inventory.ServerItem(Code.IsAvailable, () => saved.IsAvailable, value => saved.IsAvailable = value);

    private readonly InventoryItem<bool> _isFinished =
        inventory.ServerItem(Code.IsFinished, () => saved.IsFinished, value => saved.IsFinished = value);

    private readonly InventoryItem<int> _lastRewardedIndex =
        inventory.ServerItem(Code.LastRewardedIndex, () => saved.LastRewardedIndex, value => saved.LastRewardedIndex = value);

    /// <summary>When the championship began, in global milliseconds; 0 while the player has no championship.</summary>
    public long StartTimestamp { get => _startTimestamp.Value; set => _startTimestamp.Value = value; }

    public bool IsAvailable { get => _isAvailable.Value; set => _isAvailable.Value = value; }

    public bool IsFinished { get => _isFinished.Value; set => _isFinished.Value = value; }

    /// <summary>The index of the last claimed reward, or -1.</summary>
    public int LastRewardedIndex { get => _lastRewardedIndex.Value; set => _lastRewardedIndex.Value = value; }

    public long LastUpdateTimestamp { get => saved.LastUpdateTimestamp; set => saved.LastUpdateTimestamp = value; }

    public int ChampionPlacesAmount { get => saved.ChampionPlacesAmount; set => saved.ChampionPlacesAmount = value; }

    public int WinnerPlacesAmount { get => saved.WinnerPlacesAmount; set => saved.WinnerPlacesAmount = value; }

    /// <summary>The saved list itself: call <see cref="MakeChangeParticipants"/> after editing it.</summary>
    public List<Participant> Participants => _participants.Value;

    public bool HasChampionship => StartTimestamp != 0;

    public long FinishTimestamp => StartTimestamp + GameConfigStorage.ConfigModel.Championship.TotalDuration;

    /// <summary>Whether the reward has been claimed. Rewards are claimed in index order.</summary>
    public bool IsRewardClaimed(int rewardIndex) => LastRewardedIndex >= rewardIndex;

    /// <summary>Clears the participants, the claims and the finished flag.</summary>
    public void Reset()
    {
        _participants.Value = [];
        LastRewardedIndex = -1;
        IsFinished = false;
    }

    public void AddParticipant(Participant participant)
    {
        Participants.Add(participant);
        MakeChangeParticipants();
    }

    public void RemoveParticipant(Participant participant)
    {
        Participants.Remove(participant);
        MakeChangeParticipants();
    }

    public void MakeChangeParticipants() => _participants.MakeChanged();
}
