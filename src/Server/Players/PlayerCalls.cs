using Korvu.Records.Calls;
using Korvu.Server.Content;
using Korvu.Server.Web;

namespace Korvu.Server.Players;

/// <summary>The calls that read what is stored of the caller, and what is the same for everyone.</summary>
public static class PlayerCalls
{
    public static void MapPlayerData(this WebApplication app)
    {
        var players = app.Services.GetRequiredService<PlayerStore>();
        var data = app.Services.GetRequiredService<GameData>();
        var time = app.Services.GetRequiredService<TimeProvider>();

        app.MapCall<GetPlayerData, Dictionary<string, string>>(async (call, playerId) =>
        {
            var player = await players.ReadAsync(playerId);
            return Present(call.Keys.Where(Player.ReadableKeys.Contains), player.Text);
        });
        app.MapCall<GetStatistics, List<Statistic>>(async (call, playerId) =>
        {
            var statistics = (await players.ReadAsync(playerId)).Statistics;
            return [.. from name in call.Names where name != null && statistics.ContainsKey(name) select new Statistic(name, statistics[name], 0)];
        });
        app.MapCall<GetTitleData, Dictionary<string, string>>((call, _) =>
            Task.FromResult(Present(call.Keys, data.TitleData)));
        app.MapCall<GetServerTime, DateTime>((_, _) => Task.FromResult(time.GetUtcNow().UtcDateTime));
    }

    static Dictionary<string, string> Present(IEnumerable<string> keys, Func<string, string?> find) =>
        (from key in keys.Distinct() where key != null let text = find(key) where text != null select (key, text)).ToDictionary(row => row.key, row => row.text);
}
