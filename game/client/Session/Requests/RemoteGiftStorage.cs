using Grimtread.Model.Rewards;
using Vek.Core.Collections;
using Vek.Core.Registry;

namespace Grimtread.Client.Session.Requests;

/// <summary>The gifts that wait to be claimed, one for each token.</summary>
public sealed class RemoteGiftStorage : BaseManager<RemoteGiftStorage>
{
    private readonly List<Gift> _gifts = [];

    public IReadOnlyList<Gift> Gifts => _gifts;

    public bool IsGiftsExists => _gifts.Count > 0;

    public void Add(Gift newGift)
    {
        if (!_gifts.Exists(gift => gift.GiftToken == newGift.GiftToken))
            _gifts.Add(newGift);
    }

    public void Remove(Gift gift) => _gifts.FastRemoveAll(held => held.GiftToken == gift.GiftToken);

    public void Reset() => _gifts.Clear();
}
