/*
 * Opens the match screen and the panels around it with made-up content, so that each state can be
 * looked at without playing a match. Methods marked with Exhibit are the entry points, and most of
 * them start with OpenHud. Those for the history build sample turns with small helpers such as
 * Play, Attack and React, and pass them with the match from CreateMatch to ShowHistory or
 * ShowRecentTurns. The sample turns and the match go together through PlayerId and OpponentId.
 */
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Battle.History;
using Korvu.Game.Screens.Battle.PreBattle;
using Korvu.Game.Screens.Battle.Previews;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.Flow;
using Korvu.Records.Content;
using static Korvu.Gameplay.AddOrRemove;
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
        // Opened before the card is created, as the card needs the environment of
        // GameplayService.gameState.
        var preview = OpenPreview<UI_RuntimeCardPreviewManager>(room);
        var card = new PlayerInfo(GameplayService.gameState.environment, new TestPlayer())
            .CreateRuntimeCard(new(50, _isGold: false))!;
        Show();
        // The card is set again whenever the renderer asks for it. The renderer can still call
        // this handler after the preview has gone, which is why Show checks that the preview is
        // alive.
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

    /// <summary>
    /// Neither turn has an action, but the row still appears, because Refresh only asks for an
    /// opponent's turn before the player's current one. No own turn was missed, so the sign stays
    /// hidden.
    /// </summary>
    [Exhibit("hud-recent-nothing")]
    static void RecentEmptyTurn(ExhibitWithoutServer room) =>
        ShowRecentTurns(room, [new(OpponentId, isPlayerTurn: false, []), new(PlayerId, isPlayerTurn: true, [])]);

    /// <summary>
    /// Joins 4 + 2 + 2 turns. The player last acted in the second one, so 6 turns are recent. Three
    /// of these are own turns without an action, one of them the current turn, so the sign reports
    /// 2 missed turns.
    /// </summary>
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

    /// <summary>
    /// This exhibit and the next split the cards by the same test, so each card rule appears in
    /// exactly one of them.
    /// </summary>
    [Exhibit("hud-portraits")]
    static void FighterPortraits(ExhibitWithoutServer room) =>
        ShowPortraits(room, static card => card.cardTypeId == (int)CardTypesEnum.Fighter);

    [Exhibit("hud-portraits-things")]
    static void NonFighterPortraits(ExhibitWithoutServer room) =>
        ShowPortraits(room, static card => card.cardTypeId != (int)CardTypesEnum.Fighter);

    /// <summary>
    /// Lays the portraits out in rows of 25, each 72 wide with a gap of 4. The card with index 27
    /// is in column 2 of row 1, at x = 10 + 2 * 76 = 162 and y = -6 - 76 = -82.
    /// </summary>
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

    /// <summary>
    /// Calls Show rather than DisplayTurns, which would read the turns of the running game instead
    /// of the samples. The search includes inactive objects, so the history is found while it is
    /// closed.
    /// </summary>
    static void ShowHistory(ExhibitWithoutServer room, Turn[] turns)
    {
        var history = OpenHud(room).Object.GetInChildren<UI_TurnHistoryManager>(includeInactive: true)!;
        history.Object.SetActive(true);
        history.Show(CreateMatch(), turns);
    }

    /// <summary>
    /// The row appears only if the last turn is the player's, without an action by the player, and
    /// follows an opponent's turn. All sample turns here end that way, and new ones have to as
    /// well. The HUD is opened before CreateMatch runs, since C# evaluates the receiver of a call
    /// before its arguments.
    /// </summary>
    static void ShowRecentTurns(ExhibitWithoutServer room, Turn[] turns) =>
        OpenHud(room).Object.GetInChildren<RecentTurnsRow>(includeInactive: true)!.Refresh(CreateMatch(), turns);

    /// <summary>
    /// Used as keys of the match's players and as owners in each Target. Participant.Create finds
    /// the name, colour and look of a player by this number, so the two uses must agree.
    /// </summary>
    const int PlayerId = 1, OpponentId = 2;

    /// <summary>
    /// A target without a card stands for the hero of that player, as in Participant.IsHero.
    /// </summary>
    static readonly Target playerHero = new(PlayerId, NoCard), opponentHero = new(OpponentId, NoCard);

    /// <summary>
    /// The names only make the sample turns readable. What is shown depends on the number, which
    /// must exist among the shipped cards.
    /// </summary>
    static readonly CardID biscuit = Card(0), puppy = Card(2), strawDummy = Card(3), duck = Card(4), stick = Card(5),
        whiff = Card(7), spareBiscuit = Card(8), foxfire = Card(40), quilt = Card(43), leader = Card(46),
        fluff = Card(58), tuckedIn = Card(94), eyebrow = Card(118), poppingPuppy = Card(128), intern = Card(277),
        chili = Card(305), bee = Card(323), lid = Card(329), trick = Card(352), jeweller = Card(369),
        shake = Card(387), spinKick = Card(435), hats = Card(460), kickingClass = Card(463), treeKicker = Card(479),
        paws = Card(548);

    static CardID Card(int id) => new(id, _isGold: false);

    static Target PlayersCard(CardID card) => new(PlayerId, card);

    static Target OpponentsCard(CardID card) => new(OpponentId, card);

    /// <summary>
    /// Without outcomes the span is empty, and the action just shows the card being played.
    /// </summary>
    static TurnAction Play(CardID card, ReadOnlySpan<Outcome> outcomes = default) =>
        CreateAction(PlayHandCard, card, NoCard, outcomes);

    /// <summary>
    /// The type follows from the target: NoCard means an attack on the opposing hero, any other
    /// card an attack on the board.
    /// </summary>
    static TurnAction Attack(CardID attacker, CardID target, ReadOnlySpan<Outcome> outcomes) =>
        CreateAction(target == NoCard ? AttackKorvu : AttackBoardCreature, attacker, target, outcomes);

    /// <summary>
    /// Takes a Target and not just a card, because a reaction can come from either side and
    /// reactingCard tells whose card it is.
    /// </summary>
    static TurnAction React(Target card, ReadOnlySpan<Outcome> outcomes) =>
        CreateAction(Reaction, card.cardID, NoCard, outcomes) with { reactingCard = card };

    /// <summary>
    /// A reaction with neither a card nor a reactingCard, for changes that no card can be named
    /// for, such as the hero's loss of 1 life in CreateOrdinaryTurns.
    /// </summary>
    static TurnAction ChangeWithoutCause(Outcome outcome) => CreateAction(Reaction, NoCard, NoCard, [outcome]);

    /// <summary>
    /// Has the type of an attack on the board, but no card on either side. The korvPowerUsed flag
    /// marks it as the use of a power.
    /// </summary>
    static TurnAction UsePower(ReadOnlySpan<Outcome> outcomes) =>
        CreateAction(AttackBoardCreature, NoCard, NoCard, outcomes, korvPowerUsed: true);

    /// <summary>
    /// The outcomes are copied into the action's own list, since a span cannot be kept in an
    /// object.
    /// </summary>
    static TurnAction CreateAction(ActionType type, CardID card, CardID target, ReadOnlySpan<Outcome> outcomes,
        bool korvPowerUsed = false)
    {
        var action = new TurnAction(type, card, target, korvPowerUsed);
        action.outcomes.AddRange(outcomes);
        return action;
    }

    /// <summary>
    /// Needs GameplayService.gameState for its environment, but puts the players into a new
    /// GameState, so the running one keeps its own. Only the opponent gets a power, which is enough
    /// because every UsePower in the samples is in an opponent's turn. A sample in which the player
    /// uses a power needs one here too.
    /// </summary>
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

    /// <summary>
    /// The second turn is the only one marked with HasTurnOwnerActed, so the recent turns start
    /// after it: the opponent's long turn and the current one. The whole history also has the turns
    /// before. The straw dummy's reaction comes right after the attack that removes it.
    /// </summary>
    static Turn[] CreateOrdinaryTurns() =>
    [
        new(OpponentId, isPlayerTurn: false, []),
        new(PlayerId, isPlayerTurn: true, [Play(strawDummy)]) { HasTurnOwnerActed = true },
        new(OpponentId, isPlayerTurn: false,
        [
            Play(poppingPuppy, [new(OpponentsCard(foxfire), attack: 1, life: 1)]),
            Play(spinKick,
            [
                new(PlayersCard(strawDummy), life: -2),
                new(PlayersCard(whiff), life: -1, addOrRemove: Removed),
            ]),
            UsePower([new(playerHero, life: -1)]),
            Attack(foxfire, strawDummy,
            [
                new(OpponentsCard(foxfire), life: -2),
                new(PlayersCard(strawDummy), life: -3, addOrRemove: Removed),
            ]),
            React(PlayersCard(strawDummy), [new(PlayersCard(poppingPuppy), addOrRemove: Added)]),
            Attack(poppingPuppy, NoCard, [new(playerHero, life: -2)]),
        ]),
        new(PlayerId, isPlayerTurn: true, [ChangeWithoutCause(new(playerHero, life: -1))]),
    ];

    /// <summary>
    /// Covers the ways to be hit: destroyed by an effect, damaged, damaged and removed, and damage
    /// avoided. The chili card hits both sides at once, and its attack also costs the opponent's
    /// own hero 2 life.
    /// </summary>
    static Turn[] CreateTurnsWithDamage() =>
    [
        new(OpponentId, isPlayerTurn: false,
        [
            Play(eyebrow, [new(PlayersCard(duck), life: -4, addOrRemove: Removed) { IsDestroyedByEffect = true }]),
            Play(chili,
            [
                new(OpponentsCard(foxfire)) { HasAvoidedDamage = true },
                new(PlayersCard(puppy), life: -1, addOrRemove: Removed),
                new(PlayersCard(whiff), life: -1),
                new(OpponentsCard(eyebrow), life: -1),
            ]),
            Attack(chili, whiff,
                [new(PlayersCard(whiff), life: -2, addOrRemove: Removed), new(opponentHero, life: -2)]),
            React(OpponentsCard(chili), [new(OpponentsCard(eyebrow), life: -1)]),
        ]),
        new(PlayerId, isPlayerTurn: true, []),
    ];

    /// <summary>
    /// The outcomes of the fluff card combine one or two changed values with one or two keywords,
    /// to try out the placing of icons beside or above the number. The power changes five copies of
    /// the same card, which differ only in instanceID. That is more than MaxUngroupedParticipants,
    /// so it also tries out large numbers of participants.
    /// </summary>
    static Turn[] CreateTurnsWithFighterChanges() =>
    [
        new(OpponentId, isPlayerTurn: false,
        [
            Play(bee, [new(OpponentsCard(bee), life: 3, addOrRemove: Added)]),
            Play(fluff,
            [
                new(OpponentsCard(duck), attack: 1, life: 1) { GainedKeywords = [CardPassivesEnum.Speedy] },
                new(OpponentsCard(hats), attack: 1) { GainedKeywords = [CardPassivesEnum.Tough] },
                new(OpponentsCard(kickingClass), attack: 1, life: 1)
                {
                    GainedKeywords = [CardPassivesEnum.Speedy, CardPassivesEnum.Block],
                },
            ]),
            UsePower([.. Enumerable.Range(1, 5).Select(static id =>
                new Outcome(OpponentsCard(puppy) with { instanceID = id }, attack: 1))]),
            React(OpponentsCard(hats),
                [new(PlayersCard(kickingClass)) { GainedKeywords = [CardPassivesEnum.Stun] }]),
            React(OpponentsCard(kickingClass), [new(opponentHero, cards: 1)]),
            Attack(paws, duck, [new(PlayersCard(duck)) { LostKeywords = [CardPassivesEnum.Block] }]),
        ]),
        new(PlayerId, isPlayerTurn: true,
            [ChangeWithoutCause(new(OpponentsCard(puppy)) { LostKeywords = [CardPassivesEnum.Stun] })]),
    ];

    /// <summary>
    /// Contrasts cards added to the board with one created in the hand, and changes of mana with
    /// changes of armour. The last power has an outcome without any change, so there is a target
    /// but nothing to write beside it.
    /// </summary>
    static Turn[] CreateTurnsWithManaAndNewCards() =>
    [
        new(OpponentId, isPlayerTurn: false,
        [
            Play(biscuit, [new(opponentHero, mana: 2)]),
            Play(leader, [new(OpponentsCard(puppy), addOrRemove: Added)]),
            Play(lid, [new(opponentHero, armour: 2)]),
            Attack(treeKicker, duck,
            [
                new(OpponentsCard(treeKicker), life: -1),
                new(PlayersCard(duck), life: -2),
                new(OpponentsCard(stick), attack: 1, life: 1, addOrRemove: Added),
            ]),
            Play(quilt, [new(OpponentsCard(treeKicker), addOrRemove: Added) { WasCreatedInHand = true }]),
            Play(tuckedIn, [new(PlayersCard(duck)) { AddedDelayedEffect = true, IsDestroyedByEffect = true }]),
            UsePower([new(opponentHero)]),
        ]),
        new(PlayerId, isPlayerTurn: true, []),
    ];

    /// <summary>
    /// The first reaction comes from a card that is still in the hand, so it stands before the
    /// action that plays this card. The removed duck has cards: -1 and no change of life, unlike
    /// the removals by damage in CreateTurnsWithDamage.
    /// </summary>
    static Turn[] CreateTurnsWithHandChanges() =>
    [
        new(OpponentId, isPlayerTurn: false,
        [
            React(OpponentsCard(intern), [new(opponentHero, armour: 1)]) with { IsReactionOfCardInHand = true },
            Play(intern),
            Play(trick,
                [new(opponentHero, cards: 1), new(PlayersCard(duck), addOrRemove: Removed, cards: -1)]),
            Play(shake,
            [
                new(PlayersCard(duck), attack: -3) { HasLostAllAbilities = true },
                new(OpponentsCard(spareBiscuit), addOrRemove: Added) { WasCreatedInHand = true },
            ]),
            UsePower([new(OpponentsCard(puppy), addOrRemove: Added)]),
            React(OpponentsCard(jeweller), [new(OpponentsCard(puppy), attack: 1, life: 1)]),
        ]),
        new(PlayerId, isPlayerTurn: true, []),
    ];

    /// <summary>
    /// The notice is requested directly with a ConnectionProblem, so it can be seen without a real
    /// loss of connection.
    /// </summary>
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

    /// <summary>
    /// Enum.GetValues returns only declared members, so the default value is put in front by hand
    /// to show the background without a discipline. There are three columns: index 4 is in column 1
    /// of row 1, at x = 20 + 640 = 660 and y = -10 - 356 = -366.
    /// </summary>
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

    /// <summary>
    /// Offers five cards, one of them golden, and taps the first two, so that tapped and untapped
    /// cards can be compared. The taps come after StartSelection, which gives the panel its cards.
    /// </summary>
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

    /// <summary>
    /// The parameters become the properties that INetworkedPlayer asks for, so their names have to
    /// match the interface. The defaults describe a human player on this device with the same
    /// number as PlayerId; CreateMatch overrides them for the opponent.
    /// </summary>
    sealed record TestPlayer(int viewID = 1, bool isHuman = true, bool belongsToThisDevice = true) : INetworkedPlayer;

    /// <summary>
    /// Returns the preview active but without content, so the caller still has to set its card or
    /// power. The empty callback means that this class does nothing further after a tap.
    /// </summary>
    static T OpenPreview<T>(ExhibitWithoutServer room) where T : UI_RuntimePreviewManager
    {
        var preview = OpenHud(room).Object.GetInChildren<T>(includeInactive: true)!;
        preview.Object.SetActive(true);
        preview.WaitForTap(_afterTap: static () => { });
        return preview;
    }

    /// <summary>
    /// Fills the panel with sample values, as no match provides any. Callers then change only the
    /// part that they want to show.
    /// </summary>
    static PNL_GameplayUI OpenHud(ExhibitWithoutServer room)
    {
        var hud = (PNL_GameplayUI)room.Panels.Show(CardGame_UIPanelIds.Gameplay);
        hud.ShowSampleValues();
        return hud;
    }
}
