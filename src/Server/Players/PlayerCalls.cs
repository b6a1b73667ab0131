/*
 * Registers the calls with which the game reads player data, statistics, title data and the server
 * time. MapPlayerCalls fetches the services once, and the handlers share them. Player data and
 * title data both go through FindValues, which leaves out keys without a value instead of failing.
 * The calls that need a player use PlayerStore.ReadAsync, so even they can trigger the setup of a
 * new player.
 */
using Korvu.Records.Calls;
using Korvu.Server.Content;
using Korvu.Server.Web;

namespace Korvu.Server.Players;

public static class PlayerCalls
{
    public static void MapPlayerCalls(this CallRouter calls, IServiceProvider services)
    {
        var players = services.GetRequiredService<PlayerStore>();
        var gameData = services.GetRequiredService<ContentLookup>();
        var time = services.GetRequiredService<TimeProvider>();

        calls.Map<GetPlayerData, Dictionary<string, string>>(async (call, playerId) =>
        {
            var player = await players.ReadAsync(playerId);
            // Keys outside KeysReadableByGame are dropped without an error, like keys that are not
            // stored.
            return FindValues(call.Keys.Where(Player.KeysReadableByGame.Contains), player.GetStoredJson);
        });
        calls.Map<GetStatistics, List<Statistic>>(async (call, playerId) =>
        {
            var statistics = (await players.ReadAsync(playerId)).Statistics;
            return [.. from name in call.Names
                where name != null && statistics.ContainsKey(name)
                select new Statistic(name, statistics[name], Version: 0)];
        });
        calls.Map<GetTitleData, Dictionary<string, string>>((call, _) =>
            Task.FromResult(FindValues(
                call.Keys.Count > 0 ? call.Keys : gameData.AllTitleDataKeys, gameData.GetTitleData)));
        calls.Map<GetServerTime, DateTime>((_, _) => Task.FromResult(time.GetUtcNow().UtcDateTime));
    }

    /// <summary>
    /// Distinct is needed because ToDictionary throws on a repeated key.
    /// </summary>
    static Dictionary<string, string> FindValues(IEnumerable<string> keys, Func<string, string?> findValue) =>
        (from key in keys.Distinct()
         where key != null
         let value = findValue(key)
         where value != null
         select (key, value)).ToDictionary(pair => pair.key, pair => pair.value);
}
