using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Battle.History;
using Korvu.Game.Screens.Battle.PreBattle;
using Korvu.Game.Screens.Battle.Previews;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.Flow;
using Korvu.Records.Content;
using static Korvu.Gameplay.TurnHistoryManager;
using static Korvu.Gameplay.TurnHistoryManager.ActionType;

namespace Korvu.Game.Screens.Battle;

static class HudExhibits
{
    [Exhibit("Gameplay")]
    static void Hud(ExhibitWithoutServer room) => OpenHud(room);

    [Exhibit("hud-pause")]
    static void Pause(ExhibitWithoutServer room) => OpenHud(room).UI_MenuButton();

    [Exhibit("hud-card")]
    static void CardPreview(ExhibitWithoutServer room)
    {
        var preview = OpenPreview<UI_RuntimeCardPreviewManager>(room);
        var card = new PlayerInfo(GameplayService.gameState.environment, new TestPlayer())
            .CreateRuntimeCard(new(50, _isGold: false))!;
        Show();
        CardRenderer.Instance.ReRenderAction += Show;

        void Show()
        {
            if (preview.IsAlive())
                preview.SetRuntimeCardData(card);
        }
    }

    [Exhibit("hud-power")]
    static void PowerPreview(ExhibitWithoutServer room) => OpenPreview<UI_RuntimePowerPreviewManager>(room)
        .SetRuntimePowerData(AbilityService.instance.CreateRuntimePower((int)KorvPower.AncientInstincts));

    [Exhibit("hud-history")]
    static void History(ExhibitWithoutServer room) => ShowHistory(room, CreateOrdinaryTurns());

    [Exhibit("hud-history-changes")]
    static void HistoryOfFighterChanges(ExhibitWithoutServer room) =>
        ShowHistory(room, CreateTurnsWithFighterChanges());

    [Exhibit("hud-recent-turns")]
    static void RecentTurns(ExhibitWithoutServer room) => ShowRecentTurns(room, CreateOrdinaryTurns());

    [Exhibit("hud-recent-changes")]
    static void RecentFighterChanges(ExhibitWithoutServer room) =>
        ShowRecentTurns(room, CreateTurnsWithFighterChanges());

    [Exhibit("hud-recent-nothing")]
    static void RecentEmptyTurn(ExhibitWithoutServer room) =>
        ShowRecentTurns(room, [new(OpponentId, isPlayerTurn: false, []), new(PlayerId, isPlayerTurn: true, [])]);

    [Exhibit("hud-recent-too-many")]
    static void TooManyRecentTurns(ExhibitWithoutServer room) =>
        ShowRecentTurns(room,
            [.. CreateOrdinaryTurns(), .. CreateTurnsWithDamage(), .. CreateTurnsWithFighterChanges()]);

    [Exhibit("hud-recent-damage")]
    static void RecentDamage(ExhibitWithoutServer room) => ShowRecentTurns(room, CreateTurnsWithDamage());

    [Exhibit("hud-recent-mana")]
    static void RecentManaAndNewCards(ExhibitWithoutServer room) =>
        ShowRecentTurns(room, CreateTurnsWithManaAndNewCards());

    [Exhibit("hud-recent-hand")]
    static void RecentHandChanges(ExhibitWithoutServer room) => ShowRecentTurns(room, CreateTurnsWithHandChanges());

    [Exhibit("hud-history-hand")]
    static void HistoryOfHandChanges(ExhibitWithoutServer room) => ShowHistory(room, CreateTurnsWithHandChanges());

    [Exhibit("hud-history-mana")]
    static void HistoryOfManaAndNewCards(ExhibitWithoutServer room) =>
        ShowHistory(room, CreateTurnsWithManaAndNewCards());

    [Exhibit("hud-history-damage")]
    static void HistoryOfDamage(ExhibitWithoutServer room) => ShowHistory(room, CreateTurnsWithDamage());

    [Exhibit("hud-portraits")]
    static void FighterPortraits(ExhibitWithoutServer room) =>
        ShowPortraits(room, static card => card.cardTypeId == (int)CardTypesEnum.Fighter);

    [Exhibit("hud-portraits-things")]
    static void NonFighterPortraits(ExhibitWithoutServer room) =>
        ShowPortraits(room, static card => card.cardTypeId != (int)CardTypesEnum.Fighter);

    static void ShowPortraits(ExhibitWithoutServer room, Predicate<PlayfabCardData> isShown)
    {
        const int columnCount = 25, spacing = 76;
        var cards = GameTables.Shipped.CardRules.Where(card => isShown(card)).ToList();
        for (var i = 0; i < cards.Count; i++)
            room.Screen.AddPainting(HistoryCardPicture.Create(Palette.Blue,
                CardService.instance.GetRequiredUICardData(new(cards[i].currentId, _isGold: false))),
                $"{cards[i].currentId}")
                .Area.Place(new(0, 1), new(10 + i % columnCount * spacing, -6 - i / columnCount * spacing), new(72));
    }

    static void ShowHistory(ExhibitWithoutServer room, Turn[] turns)
    {
        var history = OpenHud(room).Object.GetInChildren<UI_TurnHistoryManager>(includeInactive: true)!;
        history.Object.SetActive(true);
        history.Show(CreateMatch(), turns);
    }

    static void ShowRecentTurns(ExhibitWithoutServer room, Turn[] turns) =>
        OpenHud(room).Object.GetInChildren<RecentTurnsRow>(includeInactive: true)!.Refresh(CreateMatch(), turns);

    const int PlayerId = 1, OpponentId = 2;

    static readonly Target playerHero = new(PlayerId, NoCard), opponentHero = new(OpponentId, NoCard);

    // The history records the use of a power as an attack with korvPowerUsed: true.
    const ActionType PowerUse = AttackBoardCreature;

    static GameState CreateMatch()
    {
        var looks = GameTables.Shipped.KorvuLooks.korvuLocalData;
        var match = new GameState(GameplayService.gameState.environment);
        match.players[PlayerId] = new(match.environment, new TestPlayer(PlayerId))
        {
            playerName = "Nala", korvuData = looks[1],
        };
        match.players[OpponentId] = new(match.environment, new TestPlayer(OpponentId, belongsToThisDevice: false))
        {
            playerName = "Sable#12", korvuData = looks[2],
            korvPower = AbilityService.instance.CreateRuntimePower((int)KorvPower.AncientInstincts),
        };
        return match;
    }

    static Turn[] CreateOrdinaryTurns()
    {
        CardID strawDummy = new(3, _isGold: false), poppingPuppy = new(128, _isGold: false),
            spinKick = new(435, _isGold: false), foxfire = new(40, _isGold: false), whiff = new(7, _isGold: false);
        return
        [
            new(OpponentId, isPlayerTurn: false, []),
            new(PlayerId, isPlayerTurn: true, [new(PlayHandCard, strawDummy, NoCard, korvPowerUsed: false)]),
            new(OpponentId, isPlayerTurn: false,
            [
                new(PlayHandCard, poppingPuppy, NoCard, korvPowerUsed: false)
                {
                    outcomes = { new(new(OpponentId, foxfire, instanceID: 5), attack: 1, life: 1) },
                },
                new(PlayHandCard, spinKick, NoCard, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(PlayerId, strawDummy, instanceID: 1), life: -2),
                        new(new(PlayerId, whiff, instanceID: 4), life: -1, addOrRemove: AddOrRemove.Removed),
                    },
                },
                new(PowerUse, NoCard, NoCard, korvPowerUsed: true)
                {
                    outcomes = { new(playerHero, life: -1) },
                },
                new(AttackBoardCreature, foxfire, strawDummy, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(OpponentId, foxfire, instanceID: 5), life: -2),
                        new(new(PlayerId, strawDummy, instanceID: 1), life: -3, addOrRemove: AddOrRemove.Removed),
                    },
                },
                new(Reaction, strawDummy, NoCard, korvPowerUsed: false)
                {
                    reactingCard = new(PlayerId, strawDummy, instanceID: 1),
                    outcomes = { new(new(PlayerId, poppingPuppy, instanceID: 9), addOrRemove: AddOrRemove.Added) },
                },
                new(AttackKorvu, poppingPuppy, NoCard, korvPowerUsed: false)
                {
                    outcomes = { new(playerHero, life: -2) },
                },
            ]),
            new(PlayerId, isPlayerTurn: true,
            [
                new(Reaction, NoCard, NoCard, korvPowerUsed: false)
                {
                    outcomes = { new(playerHero, life: -1) },
                },
            ]),
        ];
    }

    static Turn[] CreateTurnsWithDamage()
    {
        CardID eyebrow = new(118, _isGold: false), chili = new(305, _isGold: false),
            foxfire = new(40, _isGold: false), puppy = new(2, _isGold: false), whiff = new(7, _isGold: false),
            duck = new(4, _isGold: false);
        return
        [
            new(OpponentId, isPlayerTurn: false,
            [
                new(PlayHandCard, eyebrow, NoCard, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(PlayerId, duck, instanceID: 1), life: -4,
                            addOrRemove: AddOrRemove.Removed) { IsShownAsKO = true },
                    },
                },
                new(PlayHandCard, chili, NoCard, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(OpponentId, foxfire, instanceID: 2)) { HasAvoidedDamage = true },
                        new(new(PlayerId, puppy, instanceID: 3), life: -1, addOrRemove: AddOrRemove.Removed),
                        new(new(PlayerId, whiff, instanceID: 4), life: -1),
                        new(new(OpponentId, eyebrow, instanceID: 5), life: -1),
                    },
                },
                new(AttackBoardCreature, chili, whiff, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(PlayerId, whiff, instanceID: 4), life: -2, addOrRemove: AddOrRemove.Removed),
                        new(opponentHero, life: -2),
                    },
                },
                new(Reaction, chili, NoCard, korvPowerUsed: false)
                {
                    reactingCard = new(OpponentId, chili, instanceID: 6),
                    outcomes = { new(new(OpponentId, eyebrow, instanceID: 5), life: -1) },
                },
            ]),
            new(PlayerId, isPlayerTurn: true, []),
        ];
    }

    static Turn[] CreateTurnsWithFighterChanges()
    {
        CardID duck = new(4, _isGold: false), hats = new(460, _isGold: false), kickingClass = new(463, _isGold: false),
            bee = new(323, _isGold: false), paws = new(548, _isGold: false), puppy = new(2, _isGold: false),
            fluff = new(58, _isGold: false);
        Outcome CreateAttackBonus(int instanceId) => new(new(OpponentId, puppy, instanceID: instanceId), attack: 1);
        return
        [
            new(OpponentId, isPlayerTurn: false,
            [
                new(PlayHandCard, bee, NoCard, korvPowerUsed: false)
                {
                    outcomes = { new(new(OpponentId, bee, instanceID: 7), life: 3, addOrRemove: AddOrRemove.Added) },
                },
                new(PlayHandCard, fluff, NoCard, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(OpponentId, duck, instanceID: 11), attack: 1, life: 1)
                        {
                            GainedKeywords = [CardPassivesEnum.Speedy],
                        },
                        new(new(OpponentId, hats, instanceID: 12), attack: 1)
                        {
                            GainedKeywords = [CardPassivesEnum.Tough],
                        },
                        new(new(OpponentId, kickingClass, instanceID: 13), attack: 1, life: 1)
                        {
                            GainedKeywords = [CardPassivesEnum.Speedy, CardPassivesEnum.Block],
                        },
                    },
                },
                new(PowerUse, NoCard, NoCard, korvPowerUsed: true)
                {
                    outcomes =
                    {
                        CreateAttackBonus(instanceId: 1),
                        CreateAttackBonus(instanceId: 2),
                        CreateAttackBonus(instanceId: 3),
                        CreateAttackBonus(instanceId: 4),
                        CreateAttackBonus(instanceId: 5),
                    },
                },
                new(Reaction, hats, NoCard, korvPowerUsed: false)
                {
                    reactingCard = new(OpponentId, hats, instanceID: 6),
                    outcomes =
                    {
                        new(new(PlayerId, kickingClass, instanceID: 8)) { GainedKeywords = [CardPassivesEnum.Stun] },
                    },
                },
                new(Reaction, kickingClass, NoCard, korvPowerUsed: false)
                {
                    reactingCard = new(OpponentId, kickingClass, instanceID: 9),
                    outcomes = { new(opponentHero, cards: 1) },
                },
                new(AttackBoardCreature, paws, duck, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(PlayerId, duck, instanceID: 10)) { LostKeywords = [CardPassivesEnum.Block] },
                    },
                },
            ]),
            new(PlayerId, isPlayerTurn: true,
            [
                // A change without a known cause.
                new(Reaction, NoCard, NoCard, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(OpponentId, puppy, instanceID: 1)) { LostKeywords = [CardPassivesEnum.Stun] },
                    },
                },
            ]),
        ];
    }

    static Turn[] CreateTurnsWithManaAndNewCards()
    {
        CardID treeKicker = new(479, _isGold: false), stick = new(5, _isGold: false),
            leader = new(46, _isGold: false), puppy = new(2, _isGold: false), biscuit = new(0, _isGold: false),
            quilt = new(43, _isGold: false), tuckedIn = new(94, _isGold: false), duck = new(4, _isGold: false),
            lid = new(329, _isGold: false);
        return
        [
            new(OpponentId, isPlayerTurn: false,
            [
                new(PlayHandCard, biscuit, NoCard, korvPowerUsed: false)
                {
                    outcomes = { new(opponentHero, mana: 2) },
                },
                new(PlayHandCard, leader, NoCard, korvPowerUsed: false)
                {
                    outcomes = { new(new(OpponentId, puppy, instanceID: 1), addOrRemove: AddOrRemove.Added) },
                },
                new(PlayHandCard, lid, NoCard, korvPowerUsed: false)
                {
                    outcomes = { new(opponentHero, armour: 2) },
                },
                new(AttackBoardCreature, treeKicker, duck, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(OpponentId, treeKicker, instanceID: 3), life: -1),
                        new(new(PlayerId, duck, instanceID: 2), life: -2),
                        new(new(OpponentId, stick, instanceID: 4), attack: 1, life: 1,
                            addOrRemove: AddOrRemove.Added),
                    },
                },
                new(PlayHandCard, quilt, NoCard, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(OpponentId, treeKicker, instanceID: 5), addOrRemove: AddOrRemove.Added)
                        {
                            WasCreatedInHand = true,
                        },
                    },
                },
                new(PlayHandCard, tuckedIn, NoCard, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(PlayerId, duck, instanceID: 2))
                        {
                            AddedDelayedEffect = true, IsShownAsKO = true,
                        },
                    },
                },
                new(PowerUse, NoCard, NoCard, korvPowerUsed: true)
                {
                    targets = { opponentHero },
                },
            ]),
            new(PlayerId, isPlayerTurn: true, []),
        ];
    }

    static Turn[] CreateTurnsWithHandChanges()
    {
        CardID intern = new(277, _isGold: false), trick = new(352, _isGold: false), duck = new(4, _isGold: false),
            jeweller = new(369, _isGold: false), puppy = new(2, _isGold: false), shake = new(387, _isGold: false),
            spareBiscuit = new(8, _isGold: false);
        return
        [
            new(OpponentId, isPlayerTurn: false,
            [
                new(Reaction, intern, NoCard, korvPowerUsed: false)
                {
                    reactingCard = new(OpponentId, intern, instanceID: 1), IsReactionOfCardInHand = true,
                    outcomes = { new(opponentHero, armour: 1) },
                },
                new(PlayHandCard, intern, NoCard, korvPowerUsed: false),
                new(PlayHandCard, trick, NoCard, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(opponentHero, cards: 1),
                        new(new(PlayerId, duck, instanceID: 2), addOrRemove: AddOrRemove.Removed, cards: -1),
                    },
                },
                new(PlayHandCard, shake, NoCard, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(PlayerId, duck, instanceID: 5), attack: -3) { IsPurified = true },
                        new(new(OpponentId, spareBiscuit, instanceID: 6), addOrRemove: AddOrRemove.Added)
                        {
                            WasCreatedInHand = true,
                        },
                    },
                },
                new(PowerUse, NoCard, NoCard, korvPowerUsed: true)
                {
                    outcomes = { new(new(OpponentId, puppy, instanceID: 3), addOrRemove: AddOrRemove.Added) },
                },
                new(Reaction, jeweller, NoCard, korvPowerUsed: false)
                {
                    reactingCard = new(OpponentId, jeweller, instanceID: 4),
                    outcomes = { new(new(OpponentId, puppy, instanceID: 3), attack: 1, life: 1) },
                },
            ]),
            new(PlayerId, isPlayerTurn: true, []),
        ];
    }

    [Exhibit("hud-line-broken")]
    static void OpponentDisconnected(ExhibitWithoutServer room)
    {
        OpenHud(room);
        new MatchPanels().UpdateConnectionNotice(ConnectionProblem.Opponent);
    }

    [Exhibit("hud-kept-waiting")]
    static void OpponentInactive(ExhibitWithoutServer room)
    {
        OpenHud(room);
        new MatchPanels().UpdateConnectionNotice(ConnectionProblem.InactiveOpponent);
    }

    [Exhibit("hud-short-turn")]
    static void ShortTurn(ExhibitWithoutServer room) => OpenHud(room).ShowNotice(LocIDs.Gameplay_ShortTurn);

    [Exhibit("hud-emotes")]
    static void Emotes(ExhibitWithoutServer room) =>
        OpenHud(room).Object.GetInChildren<EmoteManager>(includeInactive: true)!.UI_OpenEmotePanel();

    [Exhibit("PreBattle")]
    static void Versus(ExhibitWithoutServer room)
    {
        var looks = GameTables.Shipped.KorvuLooks.korvuLocalData;
        ((PNL_PreBattle)room.Panels.Show(CardGame_UIPanelIds.PreBattle)).ShowPlayers("Nala", looks[1], "Otto",
            looks[2], GameModeType.Ranked);
    }

    [Exhibit("versus-backgrounds")]
    static void VersusBackgrounds(ExhibitWithoutServer room)
    {
        const DisciplineEnum noDiscipline = default;
        DisciplineEnum[] disciplines = [noDiscipline, .. Enum.GetValues<DisciplineEnum>()];
        for (var i = 0; i < disciplines.Length; i++)
            room.Screen.AddPainting(VersusBackground.Create((int)disciplines[i], isLeft: true),
                $"{disciplines[i]}").Area.Place(new(0, 1),
                    new(20 + i % 3 * 640, -10 - i / 3 * 356), new(620, 349));
    }

    [Exhibit("HandSelection")]
    static void StartingHand(ExhibitWithoutServer room)
    {
        var looks = GameTables.Shipped.KorvuLooks.korvuLocalData;
        var panel = (PNL_HandSelection)room.Panels.Show(CardGame_UIPanelIds.HandSelection);
        panel.StartSelection(
            [
                new(3, _isGold: false), new(128, _isGold: false), new(38, _isGold: true), new(72, _isGold: false),
                new(5, _isGold: false),
            ],
            looks[1], looks[2]);
        foreach (var card in panel.Object.GetAllInChildren<DeckBuilding_Card_Selectable>().Take(2))
            card.OnTap();
    }

    sealed record TestPlayer(int viewID = 1, bool isHuman = true, bool belongsToThisDevice = true) : INetworkedPlayer;

    static T OpenPreview<T>(ExhibitWithoutServer room) where T : UI_RuntimePreviewManager
    {
        var preview = OpenHud(room).Object.GetInChildren<T>(includeInactive: true)!;
        preview.Object.SetActive(true);
        preview.WaitForTap(_afterTap: static () => { });
        return preview;
    }

    static PNL_GameplayUI OpenHud(ExhibitWithoutServer room)
    {
        var hud = (PNL_GameplayUI)room.Panels.Show(CardGame_UIPanelIds.Gameplay);
        hud.ShowSampleValues();
        return hud;
    }
}
