using Grimtread.Model.Messages;

namespace Grimtread.Client.Session.Requests;

/// <summary>Sends the player's new name. An accepted name arrives as a player update.</summary>
public sealed class ChangePlayerPropertiesTask(string? name)
    : ConfirmedRequestTask<ChangePlayerPropertiesTask, ChangePlayersPropertiesRequest, ChangePlayersPropertiesResponse>
{
    protected override void Fill(ChangePlayersPropertiesRequest request)
    {
        if (!string.IsNullOrEmpty(name))
            request.Name.Value = name;
    }
}
