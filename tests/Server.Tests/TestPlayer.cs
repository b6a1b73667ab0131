using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

/// <summary>
/// A signed-in player who calls the server as the game does. Signs in again if a test has moved the clock past the end
/// of the session.
/// </summary>
public sealed class TestPlayer
{
    readonly string deviceId = $"Device-{Guid.NewGuid()}";

    TestPlayer(BackendConnection connection) => Connection = connection;

    public BackendConnection Connection { get; }
    public string Id => Connection.Session!.PlayerId;

    public static async Task<TestPlayer> CreateAsync(BackendConnection connection)
    {
        var player = new TestPlayer(connection);
        await player.SignInAsync();
        connection.SignInAgain = player.SignInAsync;
        return player;
    }

    public Task SignInAsync() => CallAsync(new SignInWithDevice(deviceId, CreateAccount: true));

    public Task<TReply> CallAsync<TReply>(ICall<TReply> call) => Connection.CallAsync(call);

    /// <summary>Runs a server function and returns its answer as text.</summary>
    public async Task<string> RunAsync(string function, object? parameter = null)
    {
        try
        {
            return await Connection.CallFunctionAsync(function, parameter);
        }
        catch (CallFailedException refusal)
        {
            throw new InvalidOperationException($"{function}: {refusal.Message}", refusal);
        }
    }

    /// <summary>Runs a server function and returns the record in its answer.</summary>
    public async Task<T> RunAsync<T>(string function, object? parameter = null)
    {
        var results = await RunAndGetResultAsync(function, parameter);
        Assert.True(results.results == ResultsType.Success, $"{function}: {results.failedMessage}");
        return RecordJson.Read<T>(results.returningData);
    }

    public async Task<ResultsData> RunAndGetResultAsync(string function, object? parameter = null) =>
        RecordJson.Read<ResultsData>(await RunAsync(function, parameter));

    public async Task AssertRefusedAsync(string function, object? parameter = null) =>
        Assert.Equal(ResultsType.Failed, (await RunAndGetResultAsync(function, parameter)).results);

    public async Task<int> GetBalanceAsync(string currency) =>
        (await CallAsync(new GetInventory())).Currencies.GetValueOrDefault(currency);

    public Task GrantAsync(string currency, int amount) => CallAsync(new GrantCurrency(currency, amount));

    public async Task<T> ReadAsync<T>(string key) where T : new() =>
        (await CallAsync(new GetPlayerData([key]))).TryGetValue(key, out var text) ? RecordJson.Read<T>(text) : new T();

    public Task<AllPlayfabCardInventoryData> ReadCardsAsync() =>
        ReadAsync<AllPlayfabCardInventoryData>(UserDataKeys.CardInventoryData);

    /// <summary>
    /// Creates a creature with this discipline, and returns its id. The player gets the basic cards of the discipline.
    /// A new player can only choose Raderidaz and TaekwonDoje.
    /// </summary>
    public async Task<int> CreateCreatureAsync(GameEnums.DisciplineEnum discipline = GameEnums.DisciplineEnum.Raderidaz)
    {
        var creationResult = await RunAsync<CreateKorvuResultData>("CreateKorvu", new { });
        var id = creationResult.newKorvu!.korvuItem!.newKorvuData.kavomariID;
        await RunAsync<SelectDisciplineResultData>("DisciplineSelection",
            new SelectDisciplineRequestData { korvuID = id, disciplineID = (int)discipline });
        return id;
    }

    public Task<EndMatchResultsData> ReportMatchAsync(int creature, bool victory) =>
        RunAsync<EndMatchResultsData>("EndMatchResults", new EndMatchRequestData
        {
            victory = victory, korvuID = creature, opponentName = "Master", opponentKorvuId = 10_001,
        });
}
