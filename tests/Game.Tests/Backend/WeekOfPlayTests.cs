using Korvu.Game.Screens.Flow;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;
using Xunit.Abstractions;

namespace Korvu.Game.Tests.Backend;

/// <summary>
/// Plays a week of a player's life. After each step the game and the server must agree on everything that the player
/// owns.
/// </summary>
public sealed class WeekOfPlayTests(ITestOutputHelper output) : IDisposable
{
    readonly PrivateServer server = new();
    HeadlessGame game = null!;

    static UserPlayerHolder Player => ServerService.User.UserPlayerData;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void The_game_and_the_server_agree_all_week()
    {
        game = new HeadlessGame(server);
        var korvu = game.MeetFirstCreature();
        Check("first start");
        Do("name", ServerService.User.UpdateUserDisplayName("Momo"), result => result.Success);
        Assert.Equal("Momo", ServerService.User.UserData.DisplayNameAdjusted);
        // Some screens read everything again without an event.
        game.Play(Player.FetchPlayerData());
        Teach(korvu, DisciplineEnum.Raderidaz);
        game.Play(Player.FetchPlayerData());
        Do("rename",
            KorvuService.instance.UpdateKorvuName(new SimpleKorvuItem(KorvuService.instance.GetFullKorvuItemFromInventory(korvu)!) { name = "Biscuit" }));
        Assert.Equal("Biscuit", KorvuService.instance.GetSimpleKorvuInventoryItemList().Single().name);
        Do("first deck",
            CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(korvu, addCards: true)));
        Assert.Equal(korvu, CardService.instance.CurrentPlayerDeck!.kavomariID);

        for (var day = 0; day < 7; day++)
        {
            for (var match = 0; match < 10; match++)
                PlayMatch(korvu, victory: match % 3 != 0);
            ClaimQuests();
            OpenChest();
            Shop();
            Forge();
            server.Time.Now += TimeSpan.FromDays(1);
            Do("next day", Player.GetQuestData(), quests => quests is not null);
        }
        MakeFriend();
        GoOnElsewhere();
        output.WriteLine(string.Join("\n", PlayerPicture.OfGame().Where(line => !line.StartsWith("card"))));
    }

    void MakeFriend()
    {
        var socials = Service.Get<SocialsService>();
        using var yuki = new BackendConnection(server.Address);
        game.Play(yuki.CallAsync(new SignInWithDevice("The device of Yuki", CreateAccount: true)));
        game.Play(yuki.CallAsync(new SetDisplayName("Yuki#7")));
        socials.SendFriendRequestByName("Yuki#7");
        game.PlayUntil(() => socials.FriendsList.Count > 0);
        game.Play(yuki.TryCallFunctionAsync("AcceptFriendRequest",
            new FriendRequestData { userID = ServerService.User.UserData.UserMasterId }));
        game.PlayUntil(() => socials.FriendsList is [{ Status: FriendStatus.ConfirmedFriend }], hurry: 20);
    }

    /// <summary>On another device, everything must be there as soon as the player has signed in.</summary>
    void GoOnElsewhere()
    {
        var details = new UserSigninDetails("momo@example.org", "biscuits for all");
        Assert.True(game.Play(ServerService.Server.Authentication.LinkService(
            LinkingServices.PlayFab, details)).Success);
        // Otherwise the other device would first show the gift that was not collected here.
        game.Play(FSM_Hub.DisplayCommunityMessage());
        var possessions = PlayerPicture.OfGame();
        game.Dispose();
        game = new HeadlessGame(server);
        // The account is chosen in the menu, which a new player reaches only after meeting a first creature.
        game.MeetFirstCreature();
        Assert.NotEqual(possessions, PlayerPicture.OfGame());
        var isThere = false;
        ServerService.OnUserSignedIn += _ => isThere = true;
        Assert.True(game.Play(ServerService.Server.Authentication.SigninWithAuthenticator(
            AuthenticationServices.PlayFab, details)).Success);
        game.PlayUntil(() => isThere);
        game.Play(Service.Get<SocialsService>().RefreshFriendsList());
        Check("another device");
        Assert.Equal(possessions, PlayerPicture.OfGame());
    }

    void Teach(int korvu, DisciplineEnum discipline) =>
        Do("discipline", ServerService.User.DisciplineSelection(new SelectDisciplineRequestData
        {
            korvuID = korvu, disciplineID = (int)discipline,
        }),
            selected => selected is { newDisciplineCards.Count: > 0 });

    void PlayMatch(int korvu, bool victory)
    {
        game.Play(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, false));
        server.Time.Now += TimeSpan.FromMinutes(8);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.GamesPlayed, 1);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.CardsPlayed, 15);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.DamageToEnemyHeroes, 25);
        game.Play(QuestsService.instance.SendUpdatedTrackedQuestData());
        Do("match", Player.EndMatchResults(new EndMatchRequestData
        {
            victory = victory, korvuID = korvu, opponentName = "Master", opponentKorvuId = 10_001,
        }),
            result => result is not null);
    }

    void ClaimQuests()
    {
        foreach (var quest in Player.UserTrackedQuests.allQuests.Values.SelectMany(period =>
            period.allActiveQuests.Values).ToList())
            if (!quest.claimed && quest.currentAmount >= quest.playfabQuestData!.requiredAmount)
            {
                // The screen still shows the record that it received.
                game.Play(Player.GetQuestData());
                game.Play(Player.ClaimQuestReward(quest));
                Assert.True(Player.UserTrackedQuests.allQuests[(QuestTypes)quest.playfabQuestData!.questType].allActiveQuests[quest.playfabQuestData.trackedStat].claimed);
                // The quests screen does this too, because experience is not part of the reward.
                game.Play(ServerService.RefreshPlayer());
                Check("quest");
            }
    }

    void OpenChest()
    {
        var chest = Player.UserTrackedChests.allKorvuChestsData.Values.SelectMany(chests => chests.allChests).First();
        game.Play(Player.FetchPlayerData());
        Do("start chest", Player.StartUnlockingChest(chest));
        server.Time.Now += TimeSpan.FromSeconds(chest.timeToOpen + 1);
        Do("open chest", Player.UnlockChestReward(chest), rewards => rewards is { Count: > 0 });
    }

    void Shop()
    {
        while (ServerService.User.Currency.Zozove >= 100)
            Do("buy pack", ServerService.Shop.PurchaseItem("sc_korvu_cardpack1"));
        foreach (var pack in CardPackService.instance.allOwnedCardPackData.allPackByItemID.Values.ToList())
            Do("open packs",
                Player.OpenPack(new OpenPackRequest
                {
                    packItemID = pack.itemID, amount = Math.Min(5, pack.inventoryItem.Count),
                }),
                rewards => rewards is { Count: > 0 });
    }

    void Forge()
    {
        var cards = CardService.instance;
        cards.GetMassBurnValues(out _, out _, out var ids, out var amounts);
        if (ids.Count > 0)
            Do("burn", cards.SaveCardDismantlingAction(ids, amounts));
        var wanted = cards.catalogCards.allCatalogDataList.Find(entry =>
            entry.card.cardSetID == (int)DisciplineEnum.Raderidaz && cards.GetNumOwnedCards(entry.id) == 0
            && cards.CanAffordToCraftCard(entry.id));
        if (wanted is not null)
            Do("craft", cards.SaveCardCraftingAction([new CardIDData(wanted.id, "")], [1]));
    }

    void Do(string step, Task<bool> work) => Do(step, work, done => done);

    void Do<T>(string step, Task<T> work, Func<T, bool> isRight)
    {
        Assert.True(isRight(game.Play(work)), step);
        Check(step);
    }

    void Check(string step)
    {
        // Quest progress may still be on its way.
        List<string> server = [], known = [];
        for (var i = 0; i < 5; i++)
        {
            (server, known) = (game.Play(PlayerPicture.OfServer()), PlayerPicture.OfGame());
            if (server.SequenceEqual(known))
                return;
        }
        Assert.Fail($"After '{step}' the server has\n{string.Join("\n", server.Except(known))}\nand the game\n{string.Join("\n", known.Except(server))}");
    }
}
