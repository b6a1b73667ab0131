using Korvu.Records.Calls;
using Korvu.Server.Content;
using Korvu.Server.Web;

namespace Korvu.Server.Players;

/// <summary>
/// Calls that read the player's data, the server's time and "title data", which is the same for all players.
/// </summary>
public static class PlayerCalls
{
    public static void MapPlayerData(this Calls calls, IServiceProvider services)
    {
        var players = services.GetRequiredService<PlayerStore>();
        var data = services.GetRequiredService<GameData>();
        var time = services.GetRequiredService<TimeProvider>();

        calls.Map<GetPlayerData, Dictionary<string, string>>(async (call, playerId) =>
        {
            var player = await players.ReadAsync(playerId);
            return FindTexts(call.Keys.Where(Player.ReadableKeys.Contains), player.GetStoredText);
        });
        calls.Map<GetStatistics, List<Statistic>>(async (call, playerId) =>
        {
            var statistics = (await players.ReadAsync(playerId)).Statistics;
            return [.. from name in call.Names
                where name != null && statistics.ContainsKey(name)
                select new Statistic(name, statistics[name], Version: 0)];
        });
        calls.Map<GetTitleData, Dictionary<string, string>>((call, _) =>
            Task.FromResult(FindTexts(call.Keys.Count > 0 ? call.Keys : data.AllTitleDataKeys, data.GetTitleData)));
        calls.Map<GetServerTime, DateTime>((_, _) => Task.FromResult(time.GetUtcNow().UtcDateTime));
    }

    static Dictionary<string, string> FindTexts(IEnumerable<string> keys, Func<string, string?> find) =>
        (from key in keys.Distinct()
         where key != null
         let text = find(key)
         where text != null
         select (key, text)).ToDictionary(row => row.key, row => row.text);
}
