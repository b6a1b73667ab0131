using Korvu.Engine.Text;
using Korvu.Engine.Windows;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Quests;
using Korvu.Game.Screens.Social;
using Korvu.Game.Tests.Backend;
using Korvu.Records.Content;
using Korvu.Server.PlayFab;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Screens.Tests;

/// <summary>Saves pictures of all menus in every language. The language changes while a menu is open.</summary>
public sealed class HubPictureTests
{
    [Fact]
    public void No_text_of_the_menus_is_cut_off_in_any_language()
    {
        var truncatedTexts = new List<string>();
        using var server = new PrivateServer();
        using var game = new HeadlessGame(server, waitForStart: false, hasCreature: true);
        var world = game.World;
        using var window = new GameWindow(world, width: 1280, height: 720) { DrawsFrames = false };
        game.WaitForStart();
        game.EnterMenuWithDeck();
        // The player has just received a deck. The menu shows this deck when it opens again.
        FSM_Hub.FSM.ChangeState("MainMenu");
        var panels = Service.Get<UIPanelService>();
        var menu = panels.GetPanel<PNL_MainMenu>();

        SaveAndCheckTexts("menu");
        menu.UI_EnableDrownDown();
        SaveAndCheckTexts("region");
        menu.UI_SelectNewGameMode(GameModeType.Practice);
        SaveAndCheckTexts("masters");
        menu.UI_OpenRankInfoPopup();
        SaveAndCheckTexts("belts");
        ClosePopup(Hub_UIPanelIds.RankInfoPopup);
        foreach (var popup in new[] { Hub_UIPanelIds.MatchMakingPopup, Hub_UIPanelIds.Matchmaking_ChallengeOutgoing,
            Hub_UIPanelIds.Matchmaking_ChallengeIncoming, Framework_UIPanelIds.Loading,
            Hub_UIPanelIds.Social_AddFriendPopup })
        {
            panels.Show(popup);
            SaveAndCheckTexts($"{popup}");
            ClosePopup(popup);
        }

        panels.ShowPanelSetOnly([Hub_UIPanelIds.PlayOptions, Background_UIPanelIds.SolidColourBackdrop_2D]);
        SaveAndCheckTexts("ways to play");
        panels.GetPanel<PNL_PlayOptions>().SelectMode(GameModeType.Ranked);
        SaveAndCheckTexts("decks to play");
        FSM_Hub.FSM.ChangeState("MainMenu");
        FinishAnimations();

        FSM_Hub.FSM.ChangeState("Quests");
        FinishAnimations();
        // Texts of finished quests have the least space, because there is a button beside them.
        panels.GetPanel<PNL_Quests>().dailyQuestGroups.Setup(QuestTypes.Daily, CreateFinishedQuests(QuestTypes.Daily));
        panels.GetPanel<PNL_Quests>().weeklyQuestGroups.Setup(QuestTypes.Weekly,
            CreateFinishedQuests(QuestTypes.Weekly));
        SaveAndCheckTexts("quests");
        FSM_Hub.FSM.ChangeState("MainMenu");
        FinishAnimations();

        menu.UI_ShowSocialPage();
        FinishAnimations();
        SaveAndCheckTexts("no friends");
        // The players below exist only in this test. Synchronising with the server would remove them.
        var socials = Service.Get<SocialsService>();
        socials.StopAutoSyncing();
        socials.BlockSocialsSync();
        FinishAnimations();
        socials.RecentUsersList.recentUsers.Add(new("1", "Yesterday#1"));
        socials.BlockList.blockList.Add(new() { userID = "2", displayName = "Cat person#2" });
        var states = Enum.GetValues<FriendGameState>();
        ServerService.User.Friends.AddRange(Enumerable.Range(0, 9).Select(i => new PlayFabFriend
        {
            Id = $"{i * 7919}", DisplayName = $"Friend of dogs {i}#{i}", GameState = states[i % states.Length],
            Status = i == 0 ? FriendStatus.RequestReceived : i == 1 ? FriendStatus.RequestPending
                : FriendStatus.ConfirmedFriend,
        }));
        panels.GetPanel<PNL_Social>().Resync();
        SaveAndCheckTexts("friends");
        panels.GetPanel<PNL_Social>().UI_OnFriendEntryPressed(world.FindAll<UI_Social_FriendEntry>().ElementAt(2));
        SaveAndCheckTexts("friend");
        foreach (var header in world.FindAll<UI_AccordionHeader>())
            header.Expand();
        panels.GetPanel<PNL_Social>().UI_OnRecentPlayerEntryPressed(world.FindAll<UI_Social_RecentUserEntry>().First());
        SaveAndCheckTexts("stranger");
        panels.GetPanel<PNL_Social>()
            .UI_OnBlockedPlayerEntryPressed(world.FindAll<UI_Social_BlockedUserEntry>().First());
        SaveAndCheckTexts("blocked");
        menu.UIPanelService.GetPanel<PNL_Social>().UI_OnBackgroundPress();
        FinishAnimations();
        Assert.Equal("Hub.MainMenu", GameFSM.FSM.CurrentStatePath);
        Assert.True(truncatedTexts.Count == 0, "Cut off: " + string.Join("; ", truncatedTexts));

        static TrackedQuestType CreateFinishedQuests(QuestTypes period) => new()
        {
            allActiveQuests = GameTables.Shipped.Quests.allPlayfabQuestData.Where(quest =>
                quest.questType == (int)period)
                .ToDictionary(quest => quest.questID,
                    quest => new TrackedQuestData { currentAmount = quest.requiredAmount, playfabQuestData = quest }),
        };

        void ClosePopup(PanelID popup)
        {
            panels.GetPanel(popup).Locked = false;
            panels.GetPanel(popup).UI_ClosePopup_Cancel();
            FinishAnimations();
        }

        void SaveAndCheckTexts(string name)
        {
            FinishAnimations();
            for (var i = 0; i < 300 && !IAsyncPicture.AllPainted(world); i++)
            {
                Thread.Sleep(20);
                window.RunFrame(0.03f);
            }
            foreach (var language in Enum.GetValues<LocLanguages>())
            {
                LocManager.SetLanguage(language);
                window.RunFrame(1 / 30f);
                window.Save(Path.Combine(AppContext.BaseDirectory, "pictures", "hub", $"{name}-{language}.png"));
                truncatedTexts.AddRange(world.FindAll<TextMesh>().Where(static text => text.Layout.IsTruncated)
                    .Select(text => $"{name}, {language}: {text.Text}"));
            }
            LocManager.SetLanguage(LocLanguages.English);
        }

        void FinishAnimations()
        {
            // To save time, only the last two frames are drawn.
            for (var i = 0; i < 12; i++)
            {
                window.DrawsFrames = i >= 10;
                window.RunFrame(0.12f);
            }
            window.DrawsFrames = false;
        }
    }
}
