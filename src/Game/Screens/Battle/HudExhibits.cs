using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Battle.Before;
using Korvu.Game.Screens.Battle.History;
using Korvu.Game.Screens.Battle.Previews;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.Flow;
using Korvu.Records.Content;
using static Korvu.Gameplay.TurnHistoryManager;
using static Korvu.Gameplay.TurnHistoryManager.ActionType;

namespace Korvu.Game.Screens.Battle;

/// <summary>Exhibits of the HUD, the screen around the table of a match.</summary>
static class HudExhibits
{
    [Exhibit("Gameplay")]
    static void Hud(ExhibitRoom room) => OpenHud(room);

    [Exhibit("hud-pause")]
    static void Pause(ExhibitRoom room) => OpenHud(room).UI_MenuButton();

    [Exhibit("hud-card")]
    static void Card(ExhibitRoom room)
    {
        var preview = OpenPreview<UI_RuntimeCardPreviewManager>(room);
        var card = new PlayerInfo(GameplayService.gameState.environment, new TestPlayer())
            .CreateRuntimeCard(new(50, false))!;
        Show();
        // The language can change while this exhibit is open.
        CardRenderer.Instance.ReRenderAction += Show;

        void Show()
        {
            if (preview.IsAlive())
                preview.SetRuntimeCardData(card);
        }
    }

    [Exhibit("hud-power")]
    static void Power(ExhibitRoom room) => OpenPreview<UI_RuntimePowerPreviewManager>(room)
        .SetRuntimePowerData(AbilityService.instance.CreateRuntimePower((int)KorvPower.AncientInstincts));

    [Exhibit("hud-history")]
    static void History(ExhibitRoom room) => ShowHistory(room, CreateTurns());

    [Exhibit("hud-history-changes")]
    static void HistoryOfChanges(ExhibitRoom room) => ShowHistory(room, CreateChanges());

    [Exhibit("hud-missed-turn")]
    static void MissedTurn(ExhibitRoom room) => ShowMissedTurn(room, CreateTurns());

    [Exhibit("hud-missed-changes")]
    static void MissedChanges(ExhibitRoom room) => ShowMissedTurn(room, CreateChanges());

    /// <summary>The opponent did nothing.</summary>
    [Exhibit("hud-missed-nothing")]
    static void MissedNothing(ExhibitRoom room) =>
        ShowMissedTurn(room, [new(OpponentId, false, []), new(PlayerId, true, [])]);

    /// <summary>More has happened than there is room to show.</summary>
    [Exhibit("hud-missed-turns")]
    static void MissedTurns(ExhibitRoom room) =>
        ShowMissedTurn(room, [.. CreateTurns(), .. CreateBlasts(), .. CreateChanges()]);

    [Exhibit("hud-missed-blasts")]
    static void MissedBlasts(ExhibitRoom room) => ShowMissedTurn(room, CreateBlasts());

    [Exhibit("hud-missed-gifts")]
    static void MissedGifts(ExhibitRoom room) => ShowMissedTurn(room, CreateGifts());

    [Exhibit("hud-missed-cards")]
    static void MissedHandChanges(ExhibitRoom room) => ShowMissedTurn(room, CreateHandChanges());

    [Exhibit("hud-history-cards")]
    static void HistoryOfHandChanges(ExhibitRoom room) => ShowHistory(room, CreateHandChanges());

    [Exhibit("hud-history-gifts")]
    static void HistoryOfGifts(ExhibitRoom room) => ShowHistory(room, CreateGifts());

    [Exhibit("hud-history-blasts")]
    static void HistoryOfBlasts(ExhibitRoom room) => ShowHistory(room, CreateBlasts());

    [Exhibit("hud-portraits")]
    static void FighterPortraits(ExhibitRoom room) =>
        ShowPortraits(room, static card => card.cardTypeId == (int)CardTypesEnum.Fighter);

    [Exhibit("hud-portraits-things")]
    static void OtherPortraits(ExhibitRoom room) =>
        ShowPortraits(room, static card => card.cardTypeId != (int)CardTypesEnum.Fighter);

    static void ShowPortraits(ExhibitRoom room, Predicate<PlayfabCardData> isShown)
    {
        const int columns = 25, spacing = 76;
        var cards = GameTables.Shipped.CardCatalogue.Where(card => isShown(card)).ToList();
        for (var i = 0; i < cards.Count; i++)
            room.Screen.AddPainting(HistoryMedal.Create(Palette.Blue,
                CardService.instance.GetRequiredUICardData(new(cards[i].currentId, false))), $"{cards[i].currentId}")
                .Area.Place(new(0, 1), new(10 + i % columns * spacing, -6 - i / columns * spacing), new(72));
    }

    static void ShowHistory(ExhibitRoom room, Turn[] turns)
    {
        var history = OpenHud(room).Object.GetInChildren<UI_TurnHistoryManager>(includeInactive: true)!;
        history.Object.SetActive(true);
        history.Show(CreateMatch(), turns);
    }

    static void ShowMissedTurn(ExhibitRoom room, Turn[] turns) =>
        OpenHud(room).Object.GetInChildren<MissedTurnsRow>(includeInactive: true)!.Refresh(CreateMatch(), turns);

    const int PlayerId = 1, OpponentId = 2;

    static GameState CreateMatch()
    {
        var (looks, match) =
            (GameTables.Shipped.KorvuLooks.korvuLocalData, new GameState(GameplayService.gameState.environment));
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

    /// <summary>Played cards, attacks, a hero power, and the reaction of a card that died.</summary>
    static Turn[] CreateTurns()
    {
        CardID dummy = new(3, false), poppingPuppy = new(128, false), spinKick = new(435, false),
            foxfire = new(40, false), whiff = new(7, false);
        return
        [
            new(OpponentId, false, []),
            new(PlayerId, true, [new(PlayHandCard, dummy, NoCard, false)]),
            new(OpponentId, false,
            [
                new(PlayHandCard, poppingPuppy, NoCard, false)
                {
                    outcomes = { new(new(OpponentId, foxfire, 5), attack: 1, life: 1) },
                },
                new(PlayHandCard, spinKick, NoCard, false)
                {
                    outcomes =
                    {
                        new(new(PlayerId, dummy, 1), life: -2),
                        new(new(PlayerId, whiff, 4), life: -1, cardChange: CardChange.Removed),
                    },
                },
                new(AttackBoardCreature, NoCard, NoCard, true) { outcomes = { new(new(PlayerId, NoCard), life: -1) } },
                new(AttackBoardCreature, foxfire, dummy, false)
                {
                    outcomes =
                    {
                        new(new(OpponentId, foxfire, 5), life: -2),
                        new(new(PlayerId, dummy, 1), life: -3, cardChange: CardChange.Removed),
                    },
                },
                new(Reaction, dummy, NoCard, false)
                {
                    reactingCard = new(PlayerId, dummy, 1),
                    outcomes = { new(new(PlayerId, poppingPuppy, 9), cardChange: CardChange.Added) },
                },
                new(AttackKorvu, poppingPuppy, NoCard, false) { outcomes = { new(new(PlayerId, NoCard), life: -2) } },
            ]),
            new(PlayerId, true,
                [new(Reaction, NoCard, NoCard, false) { outcomes = { new(new(PlayerId, NoCard), life: -1) } }]),
        ];
    }

    /// <summary>One card destroys a fighter, and another one damages all fighters.</summary>
    static Turn[] CreateBlasts()
    {
        CardID eyebrow = new(118, false), chili = new(305, false), foxfire = new(40, false), puppy = new(2, false),
            whiff = new(7, false), duck = new(4, false);
        return
        [
            new(OpponentId, false,
            [
                new(PlayHandCard, eyebrow, NoCard, false)
                {
                    outcomes =
                    {
                        new(new(PlayerId, duck, 1), life: -4,
                            cardChange: CardChange.Removed) { IsDestroyedByEffect = true },
                    },
                },
                new(PlayHandCard, chili, NoCard, false)
                {
                    outcomes =
                    {
                        new(new(OpponentId, foxfire, 2)) { HasAvoidedDamage = true },
                        new(new(PlayerId, puppy, 3), life: -1, cardChange: CardChange.Removed),
                        new(new(PlayerId, whiff, 4), life: -1),
                        new(new(OpponentId, eyebrow, 5), life: -1),
                    },
                },
                new(AttackBoardCreature, chili, whiff, false)
                {
                    outcomes =
                    {
                        new(new(PlayerId, whiff, 4), life: -2, cardChange: CardChange.Removed),
                        new(new(OpponentId, NoCard), life: -2),
                    },
                },
                new(Reaction, chili, NoCard, false)
                {
                    reactingCard = new(OpponentId, chili, 6), outcomes = { new(new(OpponentId, eyebrow, 5), life: -1) },
                },
            ]),
            new(PlayerId, true, []),
        ];
    }

    /// <summary>Stronger and stunned fighters, a lost keyword, and a card for the hand.</summary>
    static Turn[] CreateChanges()
    {
        CardID duck = new(4, false), hats = new(460, false), lesson = new(463, false), bee = new(323, false),
            paws = new(548, false), puppy = new(2, false),
            fluff = new(58, false);
        Outcome CreateAttackBonus(int instanceId) => new(new(OpponentId, puppy, instanceId), attack: 1);
        return
        [
            new(OpponentId, false,
            [
                new(PlayHandCard, bee, NoCard, false)
                {
                    outcomes = { new(new(OpponentId, bee, 7), life: 3, cardChange: CardChange.Added) },
                },
                new(PlayHandCard, fluff, NoCard, false)
                {
                    outcomes =
                    {
                        new(new(OpponentId, duck, 11), attack: 1, life: 1)
                        {
                            GainedKeywords = [CardPassivesEnum.Speedy],
                        },
                        new(new(OpponentId, hats, 12), attack: 1) { GainedKeywords = [CardPassivesEnum.Tough] },
                        new(new(OpponentId, lesson, 13), attack: 1, life: 1)
                        {
                            GainedKeywords = [CardPassivesEnum.Speedy, CardPassivesEnum.Block],
                        },
                    },
                },
                new(AttackBoardCreature, NoCard, NoCard, true)
                {
                    outcomes =
                    {
                        CreateAttackBonus(1),
                        CreateAttackBonus(2),
                        CreateAttackBonus(3),
                        CreateAttackBonus(4),
                        CreateAttackBonus(5),
                    },
                },
                new(Reaction, hats, NoCard, false)
                {
                    reactingCard = new(OpponentId, hats, 6),
                    outcomes = { new(new(PlayerId, lesson, 8)) { GainedKeywords = [CardPassivesEnum.Stun] } },
                },
                new(Reaction, lesson, NoCard, false)
                {
                    reactingCard = new(OpponentId, lesson, 9), outcomes = { new(new(OpponentId, NoCard), cards: 1) },
                },
                new(AttackBoardCreature, paws, duck, false)
                {
                    outcomes = { new(new(PlayerId, duck, 10)) { LostKeywords = [CardPassivesEnum.Block] } },
                },
            ]),
            new(PlayerId, true,
            [
                new(Reaction, NoCard, NoCard, false)
                {
                    outcomes = { new(new(OpponentId, puppy, 1)) { LostKeywords = [CardPassivesEnum.Stun] } },
                },
            ]),
        ];
    }

    /// <summary>Additional mana, armour and cards, and a delayed effect.</summary>
    static Turn[] CreateGifts()
    {
        CardID treeKicker = new(479, false), stick = new(5, false), leader = new(46, false), puppy = new(2, false),
            biscuit = new(0, false), quilt = new(43, false),
            tuckedIn = new(94, false), duck = new(4, false), lid = new(329, false);
        return
        [
            new(OpponentId, false,
            [
                new(PlayHandCard, biscuit, NoCard, false) { outcomes = { new(new(OpponentId, NoCard), mana: 2) } },
                new(PlayHandCard, leader, NoCard, false)
                {
                    outcomes = { new(new(OpponentId, puppy, 1), cardChange: CardChange.Added) },
                },
                new(PlayHandCard, lid, NoCard, false) { outcomes = { new(new(OpponentId, NoCard), armour: 2) } },
                new(AttackBoardCreature, treeKicker, duck, false)
                {
                    outcomes =
                    {
                        new(new(OpponentId, treeKicker, 3), life: -1),
                        new(new(PlayerId, duck, 2), life: -2),
                        new(new(OpponentId, stick, 4), attack: 1, life: 1, cardChange: CardChange.Added),
                    },
                },
                new(PlayHandCard, quilt, NoCard, false)
                {
                    outcomes =
                    {
                        new(new(OpponentId, treeKicker, 5), cardChange: CardChange.Added) { IsNewInHand = true },
                    },
                },
                new(PlayHandCard, tuckedIn, NoCard, false)
                {
                    outcomes =
                    {
                        new(new(PlayerId, duck, 2)) { HasDelayedChange = true, IsDestroyedByEffect = true, },
                    },
                },
                new(AttackBoardCreature, NoCard, NoCard, true) { targets = { new(OpponentId, NoCard) } },
            ]),
            new(PlayerId, true, []),
        ];
    }

    /// <summary>Cards that are drawn, created and lost, and a fighter that changes right after it appears.</summary>
    static Turn[] CreateHandChanges()
    {
        CardID intern = new(277, false), trick = new(352, false), duck = new(4, false), jeweller = new(369, false),
            puppy = new(2, false), shake = new(387, false), spareBiscuit = new(8, false);
        return
        [
            new(OpponentId, false,
            [
                new(Reaction, intern, NoCard, false)
                {
                    reactingCard = new(OpponentId, intern, 1), IsFromHand = true,
                    outcomes = { new(new(OpponentId, NoCard), armour: 1) },
                },
                new(PlayHandCard, intern, NoCard, false),
                new(PlayHandCard, trick, NoCard, false)
                {
                    outcomes =
                    {
                        new(new(OpponentId, NoCard), cards: 1),
                        new(new(PlayerId, duck, 2), cardChange: CardChange.Removed, cards: -1),
                    },
                },
                new(PlayHandCard, shake, NoCard, false)
                {
                    outcomes =
                    {
                        new(new(PlayerId, duck, 5), attack: -3) { IsPurified = true },
                        new(new(OpponentId, spareBiscuit, 6), cardChange: CardChange.Added) { IsNewInHand = true },
                    },
                },
                new(AttackBoardCreature, NoCard, NoCard, true)
                {
                    outcomes = { new(new(OpponentId, puppy, 3), cardChange: CardChange.Added) },
                },
                new(Reaction, jeweller, NoCard, false)
                {
                    reactingCard = new(OpponentId, jeweller, 4),
                    outcomes = { new(new(OpponentId, puppy, 3), attack: 1, life: 1) },
                },
            ]),
            new(PlayerId, true, []),
        ];
    }

    [Exhibit("hud-line-broken")]
    static void OpponentDisconnected(ExhibitRoom room)
    {
        OpenHud(room);
        new MatchPanels().UpdateConnectionNotice(ConnectionProblem.Opponent);
    }

    [Exhibit("hud-kept-waiting")]
    static void OpponentInactive(ExhibitRoom room)
    {
        OpenHud(room);
        new MatchPanels().UpdateConnectionNotice(ConnectionProblem.InactiveOpponent);
    }

    [Exhibit("hud-short-turn")]
    static void ShortTurn(ExhibitRoom room) => OpenHud(room).ShowNotice(LocIDs.Gameplay_ShortTurn);

    [Exhibit("hud-emotes")]
    static void Emotes(ExhibitRoom room) =>
        OpenHud(room).Object.GetInChildren<EmoteManager>(includeInactive: true)!.UI_OpenEmotePanel();

    [Exhibit("PreBattle")]
    static void Versus(ExhibitRoom room)
    {
        var looks = GameTables.Shipped.KorvuLooks.korvuLocalData;
        ((PNL_PreBattle)room.Panels.Show(CardGame_UIPanelIds.PreBattle)).ShowPlayers("Nala", looks[1], "Otto",
            looks[2], GameModeType.Ranked);
    }

    /// <summary>The backgrounds for creatures of all disciplines, and for one without a discipline.</summary>
    [Exhibit("versus-sheets")]
    static void VersusSheets(ExhibitRoom room)
    {
        DisciplineEnum[] disciplines = [default, .. Enum.GetValues<DisciplineEnum>()];
        for (var i = 0; i < disciplines.Length; i++)
            room.Screen.AddPainting(VersusSheet.Create((int)disciplines[i], isLeft: true),
                $"{disciplines[i]}").Area.Place(new(0, 1),
                    new(20 + i % 3 * 640, -10 - i / 3 * 356), new(620, 349));
    }

    [Exhibit("HandSelection")]
    static void StartingHand(ExhibitRoom room)
    {
        var looks = GameTables.Shipped.KorvuLooks.korvuLocalData;
        var panel = (PNL_HandSelection)room.Panels.Show(CardGame_UIPanelIds.HandSelection);
        panel.StartSelection([new(3, false), new(128, false), new(38, true), new(72, false), new(5, false)],
            looks[1], looks[2]);
        foreach (var card in panel.Object.GetAllInChildren<DeckBuilding_Card_Selectable>().Take(2))
            card.OnTap();
    }

    sealed record TestPlayer(int viewID = 1, bool isHuman = true, bool belongsToThisDevice = true) : INetworkedPlayer;

    static T OpenPreview<T>(ExhibitRoom room) where T : UI_RuntimePreviewManager
    {
        var preview = OpenHud(room).Object.GetInChildren<T>(includeInactive: true)!;
        preview.Object.SetActive(true);
        preview.WaitForTap(static () => { });
        return preview;
    }

    static PNL_GameplayUI OpenHud(ExhibitRoom room)
    {
        var hud = (PNL_GameplayUI)room.Panels.Show(CardGame_UIPanelIds.Gameplay);
        hud.ShowSample();
        return hud;
    }
}
