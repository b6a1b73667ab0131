/*
 * Runs the choice of the starting hand, from the offer to the start of the match. OnTurnOn picks
 * random cards from the deck and passes them to StartSelection, which resets the panel and its
 * timer. Each tap goes through OnCardTapped, which keeps the selection within the limit and
 * redraws it. The confirm button, the end of the time and the end of the match all lead to
 * SendHandAndClose, which completes the hand, sends it once and starts CloseWhenMatchBegins. That
 * routine keeps the panel open until the match has started or ended.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Decks;
using Korvu.Game.UI.Alerts;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle.Before;

/// <summary>
/// Lets the player choose the starting hand from a few cards. When the time is up, the cheapest cards that were not
/// chosen complete the hand.
/// </summary>
public sealed class PNL_HandSelection : UIPanel
{
    const float WarningTime = 5, HeroEntranceTime = 0.2f, CardDistance = 362;
    /// <summary>
    /// Template creates this many card views and slots, and they are reused for each match. If the
    /// settings offer more cards or a larger hand, these numbers must grow too.
    /// </summary>
    const int MaxOfferedCards = 5, MaxChosenCards = 4;

    /// <summary>
    /// The centre of the first card from the top left corner. The others follow at CardDistance, so
    /// the fifth is at 236 + 4 * 362 = 1684.
    /// </summary>
    static readonly Vector2 FirstCardPosition = new(236, -446);

    /// <summary>The camera is further away than usual, so that large wings fit into the picture.</summary>
    static readonly Pose OpponentPose = Pose.CloseUp with { CameraDistance = 4.8f, LookAtHeight = 1.85f };

    readonly List<DeckBuilding_Card_Selectable> m_uiCards = [];
    readonly List<Painting> chosenCardSlots = [];
    /// <summary>
    /// The chosen cards in the order of the offer, not of the taps. UpdateSelectedCards rebuilds
    /// the list from the card views, which hold the real state.
    /// </summary>
    List<UI_CardData> m_selectedCards = [];
    /// <summary>
    /// The index of a card here is also the index of its view in m_uiCards.
    /// </summary>
    List<CardID> offeredCards = [];
    Button m_confirmButton = null!;
    UILocLabelTextMesh m_title = null!, m_timerText = null!, m_cardsSelectedText = null!, turnOrderText = null!;
    Painting backdrop = null!, opponentCoinSide = null!;
    KorvuPicture playerCreature = null!, opponentCreature = null!;
    TurnClock clock = null!;
    /// <summary>
    /// Seconds that are left. This value decides when the hand is sent; the clock gets its own copy
    /// of the time in StartSelection.
    /// </summary>
    float m_timer;
    int m_numStartingHandCards;
    /// <summary>
    /// m_startGameCalled stops the countdown and prevents a second message, because both the button
    /// and Update can send the hand.
    /// </summary>
    bool m_startGameCalled, m_isStartingPlayer;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_HandSelection>(CardGame_UIPanelIds.HandSelection, static panel =>
        {
            var root = panel.Object;
            // The match's keyboard shortcuts must not work before the table is visible.
            root.Add<FocusScope>();
            panel.backdrop = root.AddPainting(new DistantArena("terrace"), "Arena");
            panel.backdrop.Area.Fill(-60, 0, -60, 0);
            // Later objects lie in front of earlier ones, so the cards cover the opponent's
            // creature, and the player's creature stands in front of the cards.
            panel.opponentCreature = root.AddKorvu();
            panel.opponentCreature.Area.Place(new(0, 1), new(1640, -14), new(240, 300), new(0.5f, 1));
            for (var i = 0; i < MaxOfferedCards; i++)
            {
                var card = DeckBuilding_Card_Selectable.AddTo(root);
                card.OnTapAction += panel.OnCardTapped;
                panel.m_uiCards.Add(card);
            }
            panel.playerCreature = root.AddKorvu();
            panel.playerCreature.Area.Place(default, new(186, -70), new(380, 400), new(0.5f, 0));

            panel.m_title = root.AddTitleBand(LocIDs.PreBattle_ChooseStartingHand, Palette.Rose, 84);
            panel.m_title.Background.Place(new(0.5f, 1), new(0, -28), new(760, 120));
            var turnOrderBoard = root.AddBoard(Palette.Lacquer);
            turnOrderBoard.Area.Place(new(0, 1), new(60, -34), new(496, 86));
            // Both sides of the coin lie at the same place. The opponent's side is on top, so
            // StartSelection can hide it to show the other one.
            foreach (var side in (ReadOnlySpan<Painting>)[turnOrderBoard.Object.AddCoin(),
                panel.opponentCoinSide = PNL_StartingPlayer.AddOpponentSide(turnOrderBoard.Object)])
                side.Area.Place(new(0, 0.5f), new(16, 0), new(112), new(0.5f));
            panel.turnOrderText = turnOrderBoard.Object.AddLabel(0, TextStyle.Caption with { Size = 38 });
            panel.turnOrderText.Area.Fill(84, 4, 18, 4);
            panel.AddClock(root);

            var board = root.AddBoard(Palette.Lacquer);
            board.Area.Place(default, new(430, 36), new(742, 172));
            // The slots get their place, size and picture later, in ShowSelection, because these
            // depend on the size of the hand.
            for (var i = 0; i < MaxChosenCards; i++)
            {
                var slot = board.Object.AddPainting(new Medal("card-play", Color.White), "Place");
                slot.IsRaycastTarget = false;
                panel.chosenCardSlots.Add(slot);
            }
            panel.m_cardsSelectedText = board.Object.AddText("", TextStyle.Headline with { Size = 96 });
            panel.m_cardsSelectedText.Area.Place(new(1, 0.5f), new(-14, 0), new(216, 130));
            panel.m_confirmButton = root.AddMainButton(LocIDs.Popup_Confirm, "fist", panel.OnConfirmButtonPressed)
                .WithShortcut(Key.Enter);
            panel.m_confirmButton.Area.Place(default, new(1226, 30), new(650, 180));
        });

    static GameInteractionSettings Settings => MasterServerManager.Settings;

    /// <summary>
    /// Does not check the number of cards. ShowSelection enables the button when the hand is
    /// complete, and CompleteHand would fill up a smaller one.
    /// </summary>
    public void OnConfirmButtonPressed()
    {
        EventManager.Fire(this, new Au_ConfirmHandSelection());
        SetControlsVisible(false);
        SendHandAndClose();
    }

    public void OnCardTapped(DeckBuilding_Card_Selectable uiCard)
    {
        // The selection is read again from the views, so the card must have changed its own state
        // before this call.
        UpdateSelectedCards();
        if (m_selectedCards.Count > m_numStartingHandCards)
        {
            // The card that was just tapped gives way, not an older choice. With a limit of 3, a
            // fourth card brings the count to 4, is deselected, and the count is 3 again.
            uiCard.Deselect();
            UpdateSelectedCards();
        }
        ShowSelection();
    }

    /// <summary>Paints the panel before it is needed, with the arena of the next match behind it.</summary>
    internal void PaintAhead()
    {
        backdrop.Artwork = DistantArena.Current;
        World.Canvases.PaintHiddenObject(Object);
    }

    protected override void OnTurnOn()
    {
        // Must be set before StartSelection, which uses it for the size of the hand, the coin and
        // the text. Without a current player, it is false.
        m_isStartingPlayer = GameplayService.gameState.currentPlayer is { isActivePlayer: true };
        EventManager.Fire(this, new Au_HandSelectionPopup());
        StartSelection(PickOfferedCards(GameplayService.Account.CurrentPlayerDeck),
            GameplayService.gameState.currentPlayer?.korvuData,
            GameplayService.gameState.currentOpponent?.korvuData);
    }

    internal void StartSelection(List<CardID> offered, Korvu_LocalData? player, Korvu_LocalData? opponent)
    {
        offeredCards = offered;
        SetControlsVisible(true);
        for (var i = 0; i < m_uiCards.Count; i++)
        {
            // Views beyond the offer are hidden, because a small deck can give fewer cards than
            // there are views.
            m_uiCards[i].Object.SetActive(i < offeredCards.Count);
            if (i < offeredCards.Count)
                m_uiCards[i].Refresh(CardService.instance.GetRequiredUICardData(offeredCards[i]), offeredCards[i]);
        }
        // The second player chooses one card more: with a setting of 3, that is 4 cards, and the
        // mana coin comes on top later. The number of offered cards is the upper limit, or the
        // confirm button could never become active with a tiny deck.
        m_numStartingHandCards =
            Math.Min(offeredCards.Count, Settings.NumStartingHandCards + (m_isStartingPlayer ? 0 : 1));
        m_title.SetSubstituteStrings([$"{m_numStartingHandCards}"]);
        opponentCoinSide.Object.SetActive(!m_isStartingPlayer);
        turnOrderText.Set(m_isStartingPlayer ? LocIDs.PreBattle_FirstTurn : LocIDs.PreBattle_SecondTurn);
        m_timer = Settings.TimeToChooseStartingHand;
        // Without this call, the panel would first show the time of the previous match.
        ShowTime();
        clock.Run(m_timer, Color.Parse("#8CF05A"));
        // Lets Update count down again after an earlier match has set the flag.
        m_startGameCalled = false;
        backdrop.Artwork = DistantArena.Current;
        if (player is not null)
            playerCreature.Show(player, Pose.Relaxed);
        if (opponent is not null)
            opponentCreature.Show(opponent, OpponentPose);
        UpdateSelectedCards();
        ShowSelection();
    }

    protected override void Update()
    {
        if (m_startGameCalled)
            return;
        // The match may have ended already, because a player has given up.
        if (m_timer <= 0 || GameplayService.gameState.gameEnded)
            SendHandAndClose();
        // The time is reduced after the check, so the panel shows 0 before the next Update sends
        // the hand.
        m_timer = MathF.Max(m_timer - Time.Delta, 0);
        ShowTime();
    }

    /// <summary>
    /// Picks the cards from which the player can choose. The mana coin, a card for the second player, is never among
    /// them.
    /// </summary>
    internal static List<CardID> PickOfferedCards(Deck? deck)
    {
        // Lists each card as often as the deck contains it: an entry with an amount of 2 appears
        // twice. A missing deck gives an empty list and so an empty offer.
        var cards = (deck?.cards ?? []).Where(entry => entry.id.id != Settings.ManaCoinCardID)
            .SelectMany(entry => Enumerable.Repeat(entry.id, entry.amount)).ToList();
        var offers = new List<CardID>();
        while (offers.Count < Settings.NumStartingHandCardOptions && cards.Count > 0)
        {
            // A card with several copies in the deck is as likely as a single card.
            var distinctCards = cards.Distinct().ToList();
            var pickedCard = distinctCards[Random.Shared.Next(distinctCards.Count)];
            // Removes a single copy, so another copy can still be offered. From A, A, B, the first
            // pick is A or B with equal chance; after A, both are still possible.
            cards.Remove(pickedCard);
            offers.Add(pickedCard);
        }
        return offers;
    }

    /// <summary>
    /// Returns the chosen cards, and the cheapest other cards if too few were chosen. The second player also gets the
    /// mana coin.
    /// </summary>
    internal static List<CardID> CompleteHand(IReadOnlyList<(CardID Id, bool IsSelected, int Cost)> offered,
        int handSize, bool isStartingPlayer)
    {
        var hand = offered.Where(offer => offer.IsSelected).Select(offer => offer.Id).ToList();
        // Cards with equal cost keep the order of the offer, because OrderBy is stable. If one of
        // 3 cards was chosen and the others cost 4, 2, 1 and 2, the card for 1 and the first card
        // for 2 are added. With a full hand, Take(0) adds nothing.
        hand.AddRange(offered.Where(offer => !offer.IsSelected).OrderBy(offer => offer.Cost).Take(handSize - hand.Count)
            .Select(offer => offer.Id));
        // The coin does not count towards handSize, so a second player with 4 cards sends 5.
        if (!isStartingPlayer)
            hand.Add(new CardID(Settings.ManaCoinCardID, false));
        return hand;
    }

    void UpdateSelectedCards() =>
        m_selectedCards = [.. VisibleCards.Where(card => card.IsSelected).Select(card => card.Data!)];

    /// <summary>
    /// Hidden views are left out, so that nothing they still hold can get into the selection.
    /// </summary>
    IEnumerable<DeckBuilding_Card_Selectable> VisibleCards => m_uiCards.Take(offeredCards.Count);

    void ShowSelection()
    {
        // The number must match exactly. Fewer cards are completed when the time is up, but cannot
        // be confirmed.
        m_confirmButton.IsInteractable = m_selectedCards.Count == m_numStartingHandCards;
        m_cardsSelectedText.SetTextDirectly($"{m_selectedCards.Count}/{m_numStartingHandCards}");
        for (var i = 0; i < m_uiCards.Count; i++)
        {
            var (card, isChosen) = (m_uiCards[i], m_uiCards[i].IsSelected);
            // Cards that are not chosen sit 46 lower and are slightly smaller.
            card.Area.Place(new(0, 1), FirstCardPosition + new Vector2(i * CardDistance, isChosen ? 0 : -46),
                card.Area.SizeDelta, new(0.5f));
            card.Object.LocalScale = new(isChosen ? 1 : 0.95f);
        }
        // Four slots of 148 would end at 22 + 3 * 160 + 148 = 650, far behind the start of the
        // counter at 742 - 14 - 216 = 512. With a size of 116, they end at 522.
        var size = m_numStartingHandCards > 3 ? 116 : 148;
        for (var i = 0; i < chosenCardSlots.Count; i++)
        {
            chosenCardSlots[i].Object.SetActive(i < m_numStartingHandCards);
            chosenCardSlots[i].Area.Place(new(0, 0.5f), new(22 + i * (size + 12), 0), new(size));
            chosenCardSlots[i].Artwork = i < m_selectedCards.Count ? Medal.Create(m_selectedCards[i])
                : new Medal("", Palette.Wine);
        }
    }

    void ShowTime()
    {
        // Rounds up, so that 0.2 seconds still show as 1, and 0 appears when the time is really
        // up.
        m_timerText.SetTextDirectly($"{MathF.Ceiling(m_timer)}");
        m_timerText.TextColour = m_timer < WarningTime ? Theme.Warning : Color.White;
    }

    void SetControlsVisible(bool areVisible)
    {
        foreach (var part in (ReadOnlySpan<SceneObject>)[m_confirmButton.Object, clock.Object,
            m_cardsSelectedText.Object])
            part.SetActive(areVisible);
    }

    void SendHandAndClose()
    {
        if (m_startGameCalled)
            return;
        // Set before the hand is built and sent, so that later calls from Update or the button
        // return at once.
        m_startGameCalled = true;
        var offered =
            VisibleCards.Select((card, i) => (offeredCards[i], card.IsSelected, card.Data!.ManaCost)).ToList();
        // Also fills the hand when the time ran out or the match ended before the player had
        // finished.
        var hand = CompleteHand(offered, m_numStartingHandCards, m_isStartingPlayer).ToArray();
        if (GameplayService.gameState.currentPlayer is not { } player
            || GameplayService.gameplayUIManager is not { } screen)
            return;
        GameNetworkClient.Instance!.RaiseNetworkEvent(null, NetworkProtocol.StartingHandSelection,
            ReceiverGroup.MasterClient,
            new StartingHandSelectionMessage { playerNetId = player.photonID, cardIds = hand }.SeralizeData());
        // The local screen keeps the same cards that were sent, including the mana coin.
        screen.startingHandPool = [.. hand];
        StartRoutine(CloseWhenMatchBegins(screen));
    }

    IEnumerator CloseWhenMatchBegins(GameplayUIManager screen)
    {
        // If the match has already begun or ended, there is nothing to wait for and the popup is
        // not shown.
        if (GameplayService.gameState is { gameStarted: false, gameEnded: false })
            UIPanelService.GetPanel<PNL_WaitForServerPopup>().Show(LocIDs.PreBattle_WaitingForOpponent);
        // The wait also ends when the local player is gone or the match ends, or the panel would
        // stay open for good.
        yield return Wait.Until(static () => NetworkingUtils.GetLocalPlayer() is null
            || GameplayService.gameState is { gameStarted: true } or { gameEnded: true });
        UIPanelService.GetPanel<PNL_WaitForServerPopup>().StopWaiting();
        // The match screen may have been destroyed during the wait.
        if (screen.IsAlive())
        {
            screen.playerPlinthTarget.OnGameStart();
            screen.opponentPlinthTarget.OnGameStart();
        }
        // Gives the entrance that was just started a moment before the panel disappears and
        // reveals the table.
        yield return Wait.Seconds(HeroEntranceTime);
        UI_ClosePopup_Confirm();
        EventManager.Fire(this, new Au_GameStart());
    }

    /// <summary>
    /// Creates m_timerText and clock, which ShowTime, StartSelection and SetControlsVisible need,
    /// so Template must call it.
    /// </summary>
    void AddClock(SceneObject root)
    {
        var disc = root.AddCustomPainting(static (canvas, area) =>
        {
            using var circle = Skia.Circle(area.MidX, area.MidY, area.Width / 2);
            canvas.DrawShadow(circle, 12);
            canvas.Stroke(circle, Skia.Ink, 10);
            canvas.Fill(circle, Skia.Hex("#5A2A4A"), Skia.Hex("#2E1530"));
        }, 30, "Clock");
        disc.Area.Place(Vector2.One, new(-34, -26), new(156));
        var ring = disc.Object.AddImage(TurnClock.RingPicture, "Time");
        ring.Area.Fill(8, 8, 8, 8);
        ring.FillDirection = FillDirection.Clockwise;
        m_timerText = disc.Object.AddText("", TextStyle.Number with { Size = 72 });
        clock = disc.Object.Add<TurnClock>(turnClock => turnClock.ring = ring);
    }
}
