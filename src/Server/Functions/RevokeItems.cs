using Korvu.Server.Players;
using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>Uses up items of the player and returns the remaining ones.</summary>
public sealed class RevokeItems(PlayerStore players) : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter)
    {
        var order = Request.Read<Order>(parameter);
        return players.ChangeAsync(playerId, player =>
        {
            foreach (var line in order.items)
                player.Items.Use(player.Items.Items.Find(item => item.ItemInstanceId == line.itemInstanceId)?.ItemId
                    ?? "", line.count);
            return JsonConvert.SerializeObject(player.Inventory);
        });
    }

    sealed class Order
    {
        public List<Line> items { get; init; } = [];
    }

    sealed class Line
    {
        public string itemInstanceId { get; init; } = "";
        public int count { get; init; }
    }
}
