using Vek.Core.Tasks;

namespace Grimtread.Client.Unplaced.Requests;

/// <summary>Base of the tasks that claim a reward.</summary>
public abstract class RewardTask<T> : SubscribableTask<T> where T : RewardTask<T>;
