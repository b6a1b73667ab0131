/*
 * Wraps a BackendConnection in the steps that tests repeat: signing in, calling functions, reading
 * data and preparing a Korvu. CreateAsync is the only way to get an instance, so callers receive a
 * player who is already signed in. Function calls build on each other: CallAndGetTextAsync returns
 * the raw answer, CallAndGetResultAsync parses it, and CallFunctionAsync also requires success and
 * unpacks the data.
 */
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

/// <summary>A signed-in player who calls the server as the game does.</summary>
public sealed class TestPlayer
{
    /// <summary>
    /// The random id gives each instance its own account, and keeping it lets a later sign-in reach
    /// the same account.
    /// </summary>
    readonly string deviceId = $"Device-{Guid.NewGuid()}";

    TestPlayer(BackendConnection connection) => Connection = connection;

    public BackendConnection Connection { get; }
    /// <summary>
    /// Needs a session, which exists only after the first sign-in.
    /// </summary>
    public string Id => Connection.Session!.PlayerId;

    public static async Task<TestPlayer> CreateAsync(BackendConnection connection)
    {
        var player = new TestPlayer(connection);
        await player.SignInAsync();
        // Hands the connection the same sign-in for later use, once the first one has succeeded.
        connection.SignInAgain = player.SignInAsync;
        return player;
    }

    public Task SignInAsync() => CallAsync(new SignInWithDevice(deviceId, CreateAccount: true));
    public Task<TReply> CallAsync<TReply>(ICall<TReply> call) => Connection.CallAsync(call);

    public Task<string> CallAndGetTextAsync(string function, object? parameter = null) =>
        Connection.CallFunctionAsync(function, parameter);

    /// <summary>
    /// The answer has two layers: returningData is itself JSON and is parsed separately as T. On
    /// failure, the assertion shows the function and the server's message.
    /// </summary>
    public async Task<T> CallFunctionAsync<T>(string function, object? parameter = null)
    {
        var answer = await CallAndGetResultAsync(function, parameter);
        Assert.True(answer.results == ResultsType.Success, $"{function}: {answer.failedMessage}");
        return RecordJson.Read<T>(answer.returningData);
    }

    public async Task<ResultsData> CallAndGetResultAsync(string function, object? parameter = null) =>
        RecordJson.Read<ResultsData>(await CallAndGetTextAsync(function, parameter));

    /// <summary>
    /// Expects a refusal inside a normal answer. A call that throws fails the test instead.
    /// </summary>
    public async Task AssertRefusedAsync(string function, object? parameter = null) =>
        Assert.Equal(ResultsType.Failed, (await CallAndGetResultAsync(function, parameter)).results);

    /// <summary>
    /// A currency missing from the inventory counts as 0.
    /// </summary>
    public async Task<int> GetBalanceAsync(string currency) =>
        (await CallAsync(new GetInventory())).Currencies.GetValueOrDefault(currency);

    public Task GrantAsync(string currency, int amount) => CallAsync(new GrantCurrency(currency, amount));

    /// <summary>
    /// A key without stored data gives a new T, so callers need no null check.
    /// </summary>
    public async Task<T> ReadAsync<T>(string key) where T : new() =>
        (await CallAsync(new GetPlayerData([key]))).TryGetValue(key, out var json)
            ? RecordJson.Read<T>(json) : new T();

    public Task<AllPlayfabCardInventoryData> ReadCardsAsync() =>
        ReadAsync<AllPlayfabCardInventoryData>(UserDataKeys.CardInventoryData);

    /// <summary>
    /// Returns the id of the new Korvu. A new player can only choose the disciplines Raderidaz and Taekwondoje.
    /// </summary>
    public async Task<int> CreateKorvuAsync(GameEnums.DisciplineEnum discipline = GameEnums.DisciplineEnum.Raderidaz)
    {
        // A Korvu takes two calls, and the second needs the id from the first. Both must succeed
        // before the id is returned.
        var creationResult = await CallFunctionAsync<CreateKorvuResultData>("CreateKorvu", new { });
        var id = creationResult.newKorvu!.korvuItem!.newKorvuData.kavomariID;
        await CallFunctionAsync<SelectDisciplineResultData>("DisciplineSelection",
            new SelectDisciplineRequestData { korvuID = id, disciplineID = (int)discipline });
        return id;
    }

    public Task<EndMatchResultsData> ReportResultAsync(int korvuId, bool victory) =>
        CallFunctionAsync<EndMatchResultsData>("EndMatchResults", new EndMatchRequestData
        {
            victory = victory, korvuID = korvuId, opponentName = "Master", opponentKorvuId = 10_001,
        });
}
