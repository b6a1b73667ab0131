/*
 * Sends broken, oversized and too many requests and checks that the server refuses them in the
 * expected way without changing the player's inventory. PostAsync sends the body as raw text,
 * because the typed calls could not produce invalid JSON. A bad call gets an HTTP error status,
 * while a known function with a bad parameter reports the failure in its result. The limit on
 * simultaneous requests is tested on RateLimits directly, the limit on sign-ins with a server of
 * its own.
 */
using System.Net;
using System.Text;
using Korvu.Server.Web;
using Newtonsoft.Json;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class BadInputTests(TestServer server) : IClassFixture<TestServer>
{
    [Theory]
    [InlineData("call/GetInventory", "{}", HttpStatusCode.OK)]
    [InlineData("call/GetTitleData", "{\"Keys\":[null]}", HttpStatusCode.OK)]
    [InlineData("call/GetStatistics", "{\"Names\":[null]}", HttpStatusCode.OK)]
    [InlineData("call/GetInventory", "{", HttpStatusCode.BadRequest)]
    [InlineData("call/GetInventory", "", HttpStatusCode.BadRequest)]
    [InlineData("call/SetDisplayName", "{}", HttpStatusCode.BadRequest)]
    [InlineData("call/SignInWithDevice", "{\"DeviceId\":\"short\"}", HttpStatusCode.BadRequest)]
    [InlineData("call/SignInWithEmail", "{}", HttpStatusCode.BadRequest)]
    [InlineData("call/GetAccount", "{\"DisplayName\":\"Mo\\u0000mo\"}", HttpStatusCode.BadRequest)]
    [InlineData("call/GetAccount", "{\"DisplayName\":\"Mo\\ud800mo\"}", HttpStatusCode.BadRequest)]
    [InlineData("function/GetPrivateRoom", "\"Mo\\u0000mo\"", HttpStatusCode.BadRequest)]
    // Unlike calls, functions replace the incomplete character \ud800, so the request is valid.
    [InlineData("function/GetPrivateRoom", "\"Mo\\ud800mo\"", HttpStatusCode.OK)]
    [InlineData("function/DropTables", "", HttpStatusCode.NotFound)]
    [InlineData("function/PlayerFunction", "", HttpStatusCode.NotFound)] // PlayerFunction is an abstract class
    public async Task Only_invalid_requests_get_an_error_status(
        string path, string body, HttpStatusCode expectedStatus)
    {
        var player = await server.NewPlayerAsync();
        var response = await PostAsync(player, path, body);

        Assert.Equal(expectedStatus, response.StatusCode);
        // The body of an error repeats the status as its code, so a 400 has to arrive with the
        // code 400.
        if (expectedStatus != HttpStatusCode.OK)
            Assert.Equal((int)expectedStatus,
                (int)JsonConvert.DeserializeObject<CallFailure>(await response.Content.ReadAsStringAsync())!.Code);
    }

    /// <summary>
    /// The parameters range from broken JSON to well-formed values that make no sense, such as a
    /// negative amount or two card ids with only one amount.
    /// </summary>
    [Theory]
    [InlineData("UpdateDecksData", "[null,{\"allCards\":null,\"name\":null}]")]
    [InlineData("UpdateDecksData", "[[[[[[[[")]
    [InlineData("CraftCards", "{\"cardIds\":[null,1],\"isGolds\":null,\"cardAmounts\":[null]}")]
    [InlineData("UpdateQuestData", "{\"updatedStatData\":{\"1\":null}}")]
    [InlineData("ClaimQuestReward", "1 2")]
    [InlineData("CraftCards", "{\"cardIds\":[1],\"isGolds\":[false],\"cardAmounts\":[-5]}")]
    [InlineData("CraftCards", "{\"cardIds\":[1,1],\"isGolds\":[false],\"cardAmounts\":[1]}")]
    [InlineData("CraftCards", "{\"cardIds\":[99999],\"isGolds\":[false],\"cardAmounts\":[1]}")]
    [InlineData("CraftCards", "{\"cardIds\":[1],\"isGolds\":[false],\"cardAmounts\":[9999999999999]}")]
    [InlineData("DismantleCards", "\"cards\"")]
    [InlineData("OpenCardPack", "{\"packItemID\":null,\"amount\":1}")]
    [InlineData("OpenCardPack", "{\"packItemID\":\"sc_korvu_cardpack\",\"amount\":-2}")]
    [InlineData("UnlockChest", "{\"korvID\":-1,\"chestID\":7}")]
    [InlineData("UpdateKorvuName", "{\"korvuID\":5,\"korvuName\":\"Mine\"}")]
    [InlineData("RerollQuest", "{\"questType\":9}")]
    [InlineData("SetTimeZone", "{\"timeDifference\":\"15:00:00\"}")]
    [InlineData("SetTimeZone", "{\"timeDifference\":\"-10675199.02:48:05.4775808\"}")]
    [InlineData("ClaimQuestReward", "{}")]
    public async Task A_function_with_bad_input_fails_and_does_not_change_the_inventory(
        string functionName, string parameter)
    {
        var player = await server.NewPlayerAsync();
        // Text is compared instead of objects, so the check covers the contents of the inventory
        // and not the identity of two separate answers.
        var inventoryBefore = JsonConvert.SerializeObject(await player.CallAsync(new GetInventory()));

        var response = await PostAsync(player, $"function/{functionName}", parameter);

        var results = RecordJson.Read<ResultsData>(await response.Content.ReadAsStringAsync());
        // The failure is read from the body, which must also contain a message.
        Assert.Equal(ResultsType.Failed, results.results);
        Assert.NotEmpty(results.failedMessage);
        Assert.Equal(inventoryBefore, JsonConvert.SerializeObject(await player.CallAsync(new GetInventory())));
    }

    [Theory]
    [InlineData("call/GetStatistics", 10_000, false)]
    [InlineData("function/UpdateQuestData", 10_000, false)]
    [InlineData("function/CraftCards", 60_000, true)]
    [InlineData("function/UpdateDecksData", 390_000, true)]
    [InlineData("function/UpdateDecksData", 500_000, false)]
    public async Task Each_call_and_function_has_its_own_size_limit(string path, int bodyLength, bool isSizeAllowed)
    {
        var player = await server.NewPlayerAsync();
        // Spaces have the right length but are no valid request. A body of allowed size may
        // therefore still fail, and only the status for a too large body counts here. For
        // UpdateDecksData, 390,000 characters pass and 500,000 do not.
        var response = await PostAsync(player, path, new string(' ', bodyLength));
        Assert.Equal(isSizeAllowed, response.StatusCode != HttpStatusCode.RequestEntityTooLarge);
    }

    [Fact]
    public async Task Only_a_few_requests_of_one_player_run_at_once_and_other_players_need_not_wait()
    {
        using var limits = new RateLimits(new ServerOptions());
        // ToList starts the 50 waits once. Without it, each later use of the query would ask for
        // new slots.
        var slotTasks = Enumerable.Range(0, 50).Select(_ => limits.WaitForCallSlotAsync("greedy")).ToList();
        // Some requests must start at once, but no more than ten. The others stay incomplete,
        // because no slot is returned.
        Assert.InRange(slotTasks.Count(slot => slot.IsCompleted), 1, 10);
        (await limits.WaitForCallSlotAsync("other")).Dispose();
    }

    [Fact]
    public async Task The_end_of_a_request_lets_exactly_one_waiting_request_start()
    {
        using var limits = new RateLimits(new ServerOptions());
        var slotTasks = Enumerable.Range(0, 50).Select(_ => limits.WaitForCallSlotAsync("greedy")).ToList();
        // This is also the index of the first waiting request. If 4 of them start, they are 0 to
        // 3. Returning one slot then lets request 4 start, while request 5 goes on waiting.
        var startedCount = slotTasks.Count(slot => slot.IsCompleted);
        (await slotTasks[0]).Dispose();
        // Waits until the freed slot has been passed on, so that the next check does not come too
        // early.
        await slotTasks[startedCount];
        Assert.False(slotTasks[startedCount + 1].IsCompleted);
    }

    [Fact]
    public async Task Sign_ins_from_one_address_are_limited()
    {
        // The low limit would also block the sign-ins of other tests, so this server is separate.
        var strictServer = new TestServer { Options = { SignInsPerMinute = 20 } };
        await strictServer.InitializeAsync();
        try
        {
            // Nobody has this device and no account may be created, so even the sign-ins within
            // the limit fail. Their code tells them apart: NotFound means that the server looked
            // for the device, TooManyCalls that the limit stopped the call before. Together, 20
            // and 980 account for all 1000.
            var errorCodes = await Task.WhenAll(Enumerable.Range(0, 1000).Select(async _ =>
                (await Assert.ThrowsAsync<CallFailedException>(() => strictServer.Connect()
                    .CallAsync(new SignInWithDevice("Device-that-nobody-has", CreateAccount: false)))).Code));
            Assert.Equal(20, errorCodes.Count(code => code == CallError.NotFound));
            Assert.Equal(980, errorCodes.Count(code => code == CallError.TooManyCalls));
        }
        finally
        {
            await strictServer.DisposeAsync();
        }
    }

    /// <summary>
    /// The path starts with "call/" or "function/". The player must be signed in, because the
    /// ticket of the session goes into the header.
    /// </summary>
    async Task<HttpResponseMessage> PostAsync(TestPlayer player, string path, string body)
    {
        using var http = new HttpClient();
        // Without ExpectContinue, the refusal of a long body can look like a broken connection.
        http.DefaultRequestHeaders.ExpectContinue = true;
        http.DefaultRequestHeaders.Authorization = new("Bearer", player.Connection.Session!.Ticket);
        // PostAsync reads the whole answer before it returns, so callers can still read the
        // content after the client is disposed.
        return await http.PostAsync($"{server.Host.Address}/{path}", new StringContent(body, Encoding.UTF8));
    }
}
