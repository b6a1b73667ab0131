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

/// <summary>The HUD in its various states, without a match behind it.</summary>
static class HudExhibits
{
    [Exhibit("Gameplay")]
    static void Hud(ExhibitRoom room) => Open(room);

    [Exhibit("hud-pause")]
    static void Pause(ExhibitRoom room) => Open(room).UI_MenuButton();

    [Exhibit("hud-card")]
    static void Card(ExhibitRoom room)
    {
        var preview = Preview<UI_RuntimeCardPreviewManager>(room);
        var card = new PlayerInfo(GameplayService.gameState.environment, new Nobody())
            .CreateRuntimeCard(new(50, false))!;
        Show();
        // During a match, it disappears before the player can change the language.
        CardRenderer.Instance.ReRenderAction += Show;

        void Show()
        {
            if (preview.IsAlive())
                preview.SetRuntimeCardData(card);
        }
    }

    [Exhibit("hud-power")]
    static void Power(ExhibitRoom room) => Preview<UI_RuntimePowerPreviewManager>(room)
        .SetRuntimePowerData(AbilityService.instance.CreateRuntimePower((int)KorvPower.AncientInstincts));

    [Exhibit("hud-history")]
    static void History(ExhibitRoom room) => Tell(room, Turns());

    [Exhibit("hud-history-changes")]
    static void HistoryOfChanges(ExhibitRoom room) => Tell(room, Changes());

    [Exhibit("hud-missed-turn")]
    static void MissedTurn(ExhibitRoom room) => Miss(room, Turns());

    /// <summary>
    /// Changes without an attack: strengthened groups, stunned fighters, a used Block, a card for the hand.
    /// </summary>
    [Exhibit("hud-missed-changes")]
    static void MissedChanges(ExhibitRoom room) => Miss(room, Changes());

    /// <summary>The opponent did nothing.</summary>
    [Exhibit("hud-missed-nothing")]
    static void MissedNothing(ExhibitRoom room) => Miss(room, [new(Other, false, []), new(Own, true, [])]);

    /// <summary>The player missed two turns in which more happened than there is room to show.</summary>
    [Exhibit("hud-missed-turns")]
    static void MissedTurns(ExhibitRoom room) => Miss(room, [.. Turns(), .. Blasts(), .. Changes()]);

    /// <summary>A fighter is defeated, and a chili attacks and hurts all fighters but a tough one.</summary>
    [Exhibit("hud-missed-blasts")]
    static void MissedBlasts(ExhibitRoom room) => Miss(room, Blasts());

    /// <summary>Side effects of an action, additional mana, and delayed effects.</summary>
    [Exhibit("hud-missed-gifts")]
    static void MissedGifts(ExhibitRoom room) => Miss(room, Gifts());

    [Exhibit("hud-missed-cards")]
    static void MissedCards(ExhibitRoom room) => Miss(room, Hands());

    [Exhibit("hud-history-cards")]
    static void HistoryOfCards(ExhibitRoom room) => Tell(room, Hands());

    [Exhibit("hud-history-gifts")]
    static void HistoryOfGifts(ExhibitRoom room) => Tell(room, Gifts());

    [Exhibit("hud-history-blasts")]
    static void HistoryOfBlasts(ExhibitRoom room) => Tell(room, Blasts());

    /// <summary>All kinds of portraits in the history.</summary>
    [Exhibit("hud-portraits")]
    static void Portraits(ExhibitRoom room) => Line(room, static card => card.cardTypeId == (int)CardTypesEnum.Fighter);

    [Exhibit("hud-portraits-things")]
    static void PortraitsOfThings(ExhibitRoom room) =>
        Line(room, static card => card.cardTypeId != (int)CardTypesEnum.Fighter);

    static void Line(ExhibitRoom room, Predicate<PlayfabCardData> isShown)
    {
        const int columns = 25, size = 76;
        var cards = GameTables.Shipped.CardCatalogue.Where(card => isShown(card)).ToList();
        for (var i = 0; i < cards.Count; i++)
            room.Screen.AddPainting(HistoryMedal.Of(Palette.Blue,
                CardService.instance.GetShownCard(new(cards[i].currentId, false))), $"{cards[i].currentId}")
                .Area.At(new(0, 1), new(10 + i % columns * size, -6 - i / columns * size), new(72));
    }

    static void Tell(ExhibitRoom room, Turn[] turns)
    {
        var history = Open(room).Object.GetInChildren<UI_TurnHistoryManager>(includeInactive: true)!;
        history.Object.SetActive(true);
        history.Show(Match(), turns);
    }

    static void Miss(ExhibitRoom room, Turn[] turns) =>
        Open(room).Object.GetInChildren<MissedTurn>(includeInactive: true)!.Follow(Match(), turns);

    const int Own = 1, Other = 2;

    static GameState Match()
    {
        var (looks, match) =
            (GameTables.Shipped.KorvuLooks.korvuLocalData, new GameState(GameplayService.gameState.environment));
        match.players[Own] = new(match.environment, new Nobody(Own)) { playerName = "Nala", korvuData = looks[1] };
        match.players[Other] = new(match.environment, new Nobody(Other, isMine: false))
        {
            playerName = "Sable#12", korvuData = looks[2],
            korvPower = AbilityService.instance.CreateRuntimePower((int)KorvPower.AncientInstincts),
        };
        return match;
    }

    /// <summary>Turns with every possible kind of change.</summary>
    static Turn[] Turns()
    {
        CardID dummy = new(3, false), puppy = new(128, false), spinKick = new(435, false),
            walker = new(40, false), chef = new(7, false);
        return
        [
            new(Other, false, []),
            new(Own, true, [new(PlayHandCard, dummy, NoCard, false)]),
            new(Other, false,
            [
                new(PlayHandCard, puppy, NoCard,
                    false) { outcomes = { new(new(Other, walker, 5), attack: 1, life: 1) } },
                new(PlayHandCard, spinKick, NoCard,
                    false) { outcomes = { new(new(Own, dummy, 1), life: -2),
                        new(new(Own, chef, 4), life: -1, cardChange: CardChange.Removed) } },
                new(AttackBoardCreature, NoCard, NoCard, true) { outcomes = { new(new(Own, NoCard), life: -1) } },
                new(AttackBoardCreature, walker, dummy,
                    false) { outcomes = { new(new(Other, walker, 5), life: -2),
                        new(new(Own, dummy, 1), life: -3, cardChange: CardChange.Removed) } },
                new(Reaction, dummy, NoCard, false)
                {
                    reactingCard = new(Own, dummy, 1),
                    outcomes = { new(new(Own, puppy, 9), cardChange: CardChange.Added) },
                },
                new(AttackKorvu, puppy, NoCard, false) { outcomes = { new(new(Own, NoCard), life: -2) } },
            ]),
            new(Own, true, [new(Reaction, NoCard, NoCard, false) { outcomes = { new(new(Own, NoCard), life: -1) } }]),
        ];
    }

    static Turn[] Blasts()
    {
        CardID eyebrow = new(118, false), chili = new(305, false), tough = new(40, false), puppy = new(2, false),
            chef = new(7, false), duck = new(4, false);
        return
        [
            new(Other, false,
            [
                new(PlayHandCard, eyebrow, NoCard,
                    false) { outcomes =
                    {
                        new(new(Own, duck, 1), life: -4, cardChange: CardChange.Removed) { IsDestroyedByEffect = true },
                    } },
                new(PlayHandCard, chili, NoCard, false)
                {
                    outcomes =
                    {
                        new(new(Other, tough, 2)) { IsUndamaged = true },
                        new(new(Own, puppy, 3), life: -1, cardChange: CardChange.Removed),
                        new(new(Own, chef, 4), life: -1), new(new(Other, eyebrow, 5), life: -1),
                    },
                },
                new(AttackBoardCreature, chili, chef,
                    false) { outcomes = { new(new(Own, chef, 4), life: -2, cardChange: CardChange.Removed),
                        new(new(Other, NoCard), life: -2) } },
                new(Reaction, chili, NoCard, false)
                {
                    reactingCard = new(Other, chili, 6), outcomes = { new(new(Other, eyebrow, 5), life: -1) },
                },
            ]),
            new(Own, true, []),
        ];
    }

    static Turn[] Changes()
    {
        CardID duck = new(4, false), hats = new(460, false), lesson = new(463, false), bee = new(323, false),
            paws = new(548, false), puppy = new(2, false),
            fluff = new(58, false);
        Outcome Raised(int instance) => new(new(Other, puppy, instance), attack: 1);
        return
        [
            new(Other, false,
            [
                new(PlayHandCard, bee, NoCard,
                    false) { outcomes = { new(new(Other, bee, 7), life: 3, cardChange: CardChange.Added) } },
                new(PlayHandCard, fluff, NoCard, false)
                {
                    outcomes =
                    {
                        new(new(Other, duck, 11), attack: 1, life: 1) { GainedKeywords = [CardPassivesEnum.Speedy] },
                        new(new(Other, hats, 12), attack: 1) { GainedKeywords = [CardPassivesEnum.Tough] },
                        new(new(Other, lesson, 13), attack: 1,
                            life: 1) { GainedKeywords = [CardPassivesEnum.Speedy, CardPassivesEnum.Block] },
                    },
                },
                new(AttackBoardCreature, NoCard, NoCard,
                    true) { outcomes = { Raised(1), Raised(2), Raised(3), Raised(4), Raised(5) } },
                new(Reaction, hats, NoCard, false)
                {
                    reactingCard = new(Other, hats, 6),
                    outcomes = { new(new(Own, lesson, 8)) { GainedKeywords = [CardPassivesEnum.Stun] } },
                },
                new(Reaction, lesson, NoCard, false)
                {
                    reactingCard = new(Other, lesson, 9), outcomes = { new(new(Other, NoCard), cards: 1) },
                },
                new(AttackBoardCreature, paws, duck,
                    false) { outcomes = { new(new(Own, duck, 10)) { LostKeywords = [CardPassivesEnum.Block] } } },
            ]),
            new(Own, true,
                [new(Reaction, NoCard, NoCard,
                    false) { outcomes = { new(new(Other, puppy, 1)) { LostKeywords = [CardPassivesEnum.Stun] } } }]),
        ];
    }

    static Turn[] Gifts()
    {
        CardID trees = new(479, false), stick = new(5, false), leader = new(46, false), puppy = new(2, false),
            biscuit = new(0, false), quilt = new(43, false),
            tucked = new(94, false), duck = new(4, false), lid = new(329, false);
        return
        [
            new(Other, false,
            [
                new(PlayHandCard, biscuit, NoCard, false) { outcomes = { new(new(Other, NoCard), mana: 2) } },
                new(PlayHandCard, leader, NoCard,
                    false) { outcomes = { new(new(Other, puppy, 1), cardChange: CardChange.Added) } },
                new(PlayHandCard, lid, NoCard, false) { outcomes = { new(new(Other, NoCard), armour: 2) } },
                new(AttackBoardCreature, trees, duck, false)
                {
                    outcomes = { new(new(Other, trees, 3), life: -1), new(new(Own, duck, 2), life: -2),
                        new(new(Other, stick, 4), attack: 1, life: 1, cardChange: CardChange.Added) },
                },
                new(PlayHandCard, quilt, NoCard,
                    false) { outcomes =
                    {
                        new(new(Other, trees, 5), cardChange: CardChange.Added) { IsInHand = true },
                    } },
                new(PlayHandCard, tucked, NoCard,
                    false) { outcomes = { new(new(Own, duck, 2))
                    {
                        HasDelayedChange = true, IsDestroyedByEffect = true,
                    } } },
                new(AttackBoardCreature, NoCard, NoCard, true) { targets = { new(Other, NoCard) } },
            ]),
            new(Own, true, []),
        ];
    }

    /// <summary>
    /// A card that was drawn and then played, one that the player lost, one with two effects, and a fighter that was
    /// changed right after it appeared.
    /// </summary>
    static Turn[] Hands()
    {
        CardID intern = new(277, false), trick = new(352, false), duck = new(4, false), jeweller = new(369, false),
            puppy = new(2, false), shake = new(387, false), biscuit = new(8, false);
        return
        [
            new(Other, false,
            [
                new(Reaction, intern, NoCard, false)
                {
                    reactingCard = new(Other, intern, 1), IsInHand = true,
                    outcomes = { new(new(Other, NoCard), armour: 1) },
                },
                new(PlayHandCard, intern, NoCard, false),
                new(PlayHandCard, trick, NoCard,
                    false) { outcomes = { new(new(Other, NoCard), cards: 1),
                        new(new(Own, duck, 2), cardChange: CardChange.Removed, cards: -1) } },
                new(PlayHandCard, shake, NoCard, false)
                {
                    outcomes = { new(new(Own, duck, 5), attack: -3) { IsPurified = true },
                        new(new(Other, biscuit, 6), cardChange: CardChange.Added) { IsInHand = true } },
                },
                new(AttackBoardCreature, NoCard, NoCard,
                    true) { outcomes = { new(new(Other, puppy, 3), cardChange: CardChange.Added) } },
                new(Reaction, jeweller, NoCard, false)
                {
                    reactingCard = new(Other, jeweller, 4),
                    outcomes = { new(new(Other, puppy, 3), attack: 1, life: 1) },
                },
            ]),
            new(Own, true, []),
        ];
    }

    [Exhibit("hud-line-broken")]
    static void LineBroken(ExhibitRoom room)
    {
        Open(room);
        new MatchPanels().UpdateConnectionNotice(BrokenLine.Opponents);
    }

    [Exhibit("hud-kept-waiting")]
    static void KeptWaiting(ExhibitRoom room)
    {
        Open(room);
        new MatchPanels().UpdateConnectionNotice(BrokenLine.Delay);
    }

    [Exhibit("hud-short-turn")]
    static void ShortTurn(ExhibitRoom room) => Open(room).ShowNotice(LocIDs.Gameplay_ShortTurn);

    [Exhibit("hud-emotes")]
    static void Emotes(ExhibitRoom room) =>
        Open(room).Object.GetInChildren<EmoteManager>(includeInactive: true)!.UI_OpenEmotePanel();

    [Exhibit("PreBattle")]
    static void Versus(ExhibitRoom room)
    {
        var looks = GameTables.Shipped.KorvuLooks.korvuLocalData;
        ((PNL_PreBattle)room.Panels.Show(CardGame_UIPanelIds.PreBattle)).Introduce("Nala", looks[1], "Otto",
            looks[2], GameModeType.Ranked);
    }

    /// <summary>The sheets of all disciplines, and one without a discipline.</summary>
    [Exhibit("versus-sheets")]
    static void Sheets(ExhibitRoom room)
    {
        DisciplineEnum[] arts = [default, .. Enum.GetValues<DisciplineEnum>()];
        for (var i = 0; i < arts.Length; i++)
            room.Screen.AddPainting(VersusSheet.Of((int)arts[i], isLeft: true), $"{arts[i]}").Area.At(new(0, 1),
                new(20 + i % 3 * 640, -10 - i / 3 * 356), new(620, 349));
    }

    [Exhibit("HandSelection")]
    static void Hand(ExhibitRoom room)
    {
        var looks = GameTables.Shipped.KorvuLooks.korvuLocalData;
        var panel = (PNL_HandSelection)room.Panels.Show(CardGame_UIPanelIds.HandSelection);
        panel.Begin([new(3, false), new(128, false), new(38, true), new(72, false), new(5, false)], looks[1], looks[2]);
        foreach (var card in panel.Object.AllInChildren<DeckBuilding_Card_Selectable>().Take(2))
            card.OnTap();
    }

    sealed record Nobody(int viewID = 1, bool isHuman = true, bool isMine = true) : INetworkedPlayer;

    static T Preview<T>(ExhibitRoom room) where T : UI_RuntimePreviewManager
    {
        var preview = Open(room).Object.GetInChildren<T>(includeInactive: true)!;
        preview.Object.SetActive(true);
        preview.WaitForTap(static () => { });
        return preview;
    }

    static PNL_GameplayUI Open(ExhibitRoom room)
    {
        var hud = (PNL_GameplayUI)room.Panels.Show(CardGame_UIPanelIds.Gameplay);
        hud.ShowSample();
        return hud;
    }
}
