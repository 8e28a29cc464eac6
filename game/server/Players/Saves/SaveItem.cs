using System.Security.Cryptography;
using Grimtread.Model.Accounts;
using Grimtread.Server.Contracts;
using Vek.Core.Logging;

namespace Grimtread.Server.Players.Saves;

/// <summary>A loaded profile: the user's identity, the saved model, and the revision bookkeeping for writing it back.</summary>
public sealed class SaveItem
{
    private const int WriterLength = 32;

    private readonly string _writer = RandomNumberGenerator.GetHexString(WriterLength);
    private readonly long _baseRevision;
    private readonly HashSet<string> _appliedResults = [];
    private NewerEntries _newerEntries = new();
    private long _revision;
    private (string? Name, string Document)? _written;

    /// <summary>Completes the identity from the response and reads the model. An unreadable document is replaced by a new one.</summary>
    public SaveItem(UserIdentity userIdentity, ProfileLoadResponse response)
    {
        UserIdentity = userIdentity;
        userIdentity.UpdateAuthorization(response.UserId.Value, response.GoogleId.Value, response.AppleId.Value, response.FacebookId.Value);
        userIdentity.SetUserName(response.Name.Value);

        var (stamp, document) = SaveStamp.Split(response.Save.Value);
        _revision = _baseRevision = stamp?.Revision ?? 0;
        Model = Read(document) ?? NewModel();
    }

    public UserIdentity UserIdentity { get; }

    public SaveModel Model { get; private set; }

    /// <summary>Whether the profile differs from its last written revision. Always false before the first one.</summary>
    public bool HasChanged => _written != null && _written != Write();

    /// <summary>Replaces the model by a new one. Inventory items built on the old model no longer affect what is saved.</summary>
    public void Reset() => (Model, _newerEntries) = (NewModel(), new NewerEntries());

    public void ChangeName(string name)
    {
        Log.Info($"Change custom players name from = {UserIdentity.UserName} to = {name}");
        UserIdentity.SetUserName(name);
    }

    public bool HasApplied(string resultKey) => _appliedResults.Contains(resultKey);

    /// <summary>Records a battle result as applied, for the next save.</summary>
    public void MarkResultApplied(string resultKey) => _appliedResults.Add(resultKey);

    /// <summary>Serialises the model as its next revision.</summary>
    /// <param name="isFinal">The player has left, and no further revision follows.</param>
    public string WriteNextRevision(bool isFinal)
    {
        var stamp = new SaveStamp
        {
            Writer = _writer,
            Base = _baseRevision,
            Revision = ++_revision,
            IsFinal = isFinal,
            AppliedResults = [.. _appliedResults],
        };
        var written = Write();
        _written = written;
        return stamp.AttachTo(written.Document);
    }

    public ProfileInfo CreateProfileInfo() => new()
    {
        UserId = UserIdentity.UserId,
        UserName = UserIdentity.UserName ?? string.Empty,
        TotalTrophies = Model.PlayerData.TotalTrophies,
        VehiclesCount = Model.SlotsData.Vehicles.Count,
    };

    private (string? Name, string Document) Write() =>
        (UserIdentity.UserName, _newerEntries.Write(Model));

    private static SaveModel NewModel()
    {
        var model = new SaveModel();
        model.Validate();
        return model;
    }

    private SaveModel? Read(string document)
    {
        try
        {
            var model = _newerEntries.Read(document);
            model.Validate();
            return model;
        }
        catch (Exception exception)
        {
            Log.Error($"Save item, cant deserialize model = {document}; \n exception = {exception}");
            Log.Error($"SAVE WILL BE RESET, user id = {UserIdentity.UserId}, damaged revision = {_baseRevision}");
            return null;
        }
    }
}
