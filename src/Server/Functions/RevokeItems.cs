using Korvu.Server.Players;
using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>
/// Uses up some of the player's items and returns the new inventory. Refuses if the player does not have enough.
/// </summary>
public sealed class RevokeItems(PlayerStore players) : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter)
    {
        var request = RequestReader.Read<RevokeRequest>(parameter);
        return players.ChangeAsync(playerId, player =>
        {
            foreach (var usedItem in request.items)
            {
                var ownedItem = player.Items.Items.Find(item => item.ItemInstanceId == usedItem.itemInstanceId);
                player.Items.Use(ownedItem?.ItemId ?? "", usedItem.count);
            }
            return JsonConvert.SerializeObject(player.Inventory);
        });
    }

    sealed class RevokeRequest
    {
        public List<UsedItem> items { get; init; } = [];
    }

    sealed class UsedItem
    {
        public string itemInstanceId { get; init; } = "";
        public int count { get; init; }
    }
}
