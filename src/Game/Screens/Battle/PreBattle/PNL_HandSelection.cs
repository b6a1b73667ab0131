/*
 * Runs the choice of the starting hand. Template builds a fixed set of card views and slots once;
 * OnTurnOn then reads the match state, draws the offer from the deck and passes it to
 * StartSelection, which resets the panel for the new match. Taps recount the selection, and either
 * the confirm button or the countdown in Update leads to SendHandAndClose. That method completes
 * the hand, sends it to the master client and leaves a routine to wait until the match starts or
 * ends before the panel closes. m_startGameCalled keeps the two ways from sending twice.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Decks;
using Korvu.Game.UI.Alerts;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle.PreBattle;

/// <summary>
/// Lets the player select a starting hand from a few cards. When the time is up, the cheapest of the other cards
/// complete the hand.
/// </summary>
public sealed class PNL_HandSelection : UIPanel
{
    const float WarningSeconds = 5, HeroEntranceSeconds = 0.2f, CardSpacing = 362;
    const int MaxOfferedCards = 5, MaxSelectedCards = 4;

    static readonly Vector2 FirstCardPosition = new(236, -446);

    static readonly Pose OpponentPose = Pose.CloseUp with { CameraDistance = 4.8f, LookAtHeight = 1.85f };

    /// <summary>
    /// View i shows offeredCardIds[i]. The views outnumber the offer when the deck is small, and
    /// the rest are inactive, so read the selection through VisibleCards.
    /// </summary>
    readonly List<DeckBuilding_Card_Selectable> m_uiCards = [];
    readonly List<ArtworkImage> selectedCardSlots = [];
    List<UI_CardData> m_selectedCards = [];
    List<CardID> offeredCardIds = [];
    Button m_confirmButton = null!;
    UILocLabelTextMesh m_title = null!, m_timerText = null!, m_cardsSelectedText = null!, turnOrderText = null!;
    ArtworkImage backdrop = null!;

    /// <summary>The back of the tossed coin. It covers the front if the opponent begins.</summary>
    ArtworkImage coinBack = null!;

    KorvuPicture playerKorvu = null!, opponentKorvu = null!;
    TurnClock clock = null!;
    float m_timer;
    /// <summary>
    /// The number of cards to choose, without the mana coin that CompleteHand adds.
    /// </summary>
    int m_numStartingHandCards;
    bool m_startGameCalled, m_isStartingPlayer;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_HandSelection>(CardGame_UIPanelIds.HandSelection, static panel =>
        {
            var root = panel.Object;
            // The match's keyboard shortcuts must not work before the table is visible.
            root.Add<FocusScope>();
            // This arena only fills the place until PaintAhead or StartSelection sets the one of
            // the match.
            panel.backdrop = root.AddPainting(new DistantArena("terrace"), "Arena");
            panel.backdrop.Area.Fill(left: -60, right: -60);
            panel.opponentKorvu = root.AddKorvu();
            panel.opponentKorvu.Area.Place(new(0, 1), new(1640, -14), new(240, 300), pivot: new(0.5f, 1));
            for (var i = 0; i < MaxOfferedCards; i++)
            {
                var card = DeckBuilding_Card_Selectable.AddTo(root);
                card.OnTapAction += panel.OnCardTapped;
                panel.m_uiCards.Add(card);
            }
            panel.playerKorvu = root.AddKorvu();
            panel.playerKorvu.Area.Place(default, new(186, -70), new(380, 400), pivot: new(0.5f, 0));

            panel.m_title = root.AddTitleOnBand(LocIDs.PreBattle_ChooseStartingHand, Palette.Rose, textSize: 84);
            panel.m_title.ParentArea.Place(new(0.5f, 1), new(0, -28), new(760, 120));
            var turnOrderBoard = root.AddWoodBoard(Palette.Lacquer);
            turnOrderBoard.Area.Place(new(0, 1), new(60, -34), new(496, 86));
            foreach (var coin in (ReadOnlySpan<ArtworkImage>)[turnOrderBoard.Object.AddCoin(),
                panel.coinBack = PNL_StartingPlayer.AddCoinBack(turnOrderBoard.Object)])
                coin.Area.Place(new(0, 0.5f), new(16, 0), new(112), pivot: new(0.5f));
            panel.turnOrderText = turnOrderBoard.Object.AddLabel(textId: 0, TextStyle.Caption with { Size = 38 });
            panel.turnOrderText.Area.Fill(left: 84, bottom: 4, right: 18, top: 4);
            panel.AddClock(root);

            var board = root.AddWoodBoard(Palette.Lacquer);
            board.Area.Place(default, new(430, 36), new(742, 172));
            for (var i = 0; i < MaxSelectedCards; i++)
            {
                var slot = board.Object.AddPainting(new Medal("card-play", Color.White), "Place");
                slot.IsRaycastTarget = false;
                panel.selectedCardSlots.Add(slot);
            }
            panel.m_cardsSelectedText = board.Object.AddText("", TextStyle.LargeTitle with { Size = 96 });
            panel.m_cardsSelectedText.Area.Place(new(1, 0.5f), new(-14, 0), new(216, 130));
            panel.m_confirmButton = root.AddMainButton(LocIDs.Popup_Confirm, "fist", panel.OnConfirmButtonPressed)
                .WithShortcut(Key.Enter);
            panel.m_confirmButton.Area.Place(default, new(1226, 30), new(650, 180));
        });

    static GameInteractionSettings Settings => MasterServerManager.Settings;

    public void OnConfirmButtonPressed()
    {
        EventManager.Fire(this, new Au_ConfirmHandSelection());
        SetControlsVisible(false);
        SendHandAndClose();
    }

    /// <summary>
    /// Expects the tapped card to have changed its own selection already. A card too many is
    /// deselected again: with 3 to choose, a fourth tap gives a count of 4, so that card is dropped
    /// and the recount gives 3.
    /// </summary>
    public void OnCardTapped(DeckBuilding_Card_Selectable uiCard)
    {
        UpdateSelectedCards();
        if (m_selectedCards.Count > m_numStartingHandCards)
        {
            uiCard.Deselect();
            UpdateSelectedCards();
        }
        ShowSelection();
    }

    /// <summary>
    /// Sets the same arena as StartSelection will, so that the backdrop can be painted before the
    /// panel opens.
    /// </summary>
    internal void PaintAhead()
    {
        backdrop.Artwork = DistantArena.ForCurrentMatch;
        World.Canvases.PaintAhead(Object);
    }

    protected override void OnTurnOn()
    {
        // StartSelection reads this field for the hand size, the coin and the text, so it is set
        // first. Without a current player the panel acts as for the second player.
        m_isStartingPlayer = GameplayService.gameState.currentPlayer is { isActivePlayer: true };
        EventManager.Fire(this, new Au_HandSelectionPopup());
        StartSelection(PickOfferedCards(GameplayService.PlayerData.CurrentPlayerDeck),
            GameplayService.gameState.currentPlayer?.korvuData,
            GameplayService.gameState.currentOpponent?.korvuData);
    }

    internal void StartSelection(List<CardID> cardIds, Korvu_LocalData? playerLook, Korvu_LocalData? opponentLook)
    {
        offeredCardIds = cardIds;
        SetControlsVisible(true);
        for (var i = 0; i < m_uiCards.Count; i++)
        {
            m_uiCards[i].Object.SetActive(i < offeredCardIds.Count);
            if (i < offeredCardIds.Count)
                m_uiCards[i].Refresh(CardService.instance.GetRequiredUICardData(offeredCardIds[i]), offeredCardIds[i]);
        }
        // The second player chooses one card more. The offer caps the number, because the confirm
        // button needs an exact count: with a setting of 3, the second player chooses 4 from 5
        // offered cards, but 2 if the deck yields only 2.
        m_numStartingHandCards =
            Math.Min(offeredCardIds.Count, Settings.NumStartingHandCards + (m_isStartingPlayer ? 0 : 1));
        m_title.SetSubstituteStrings([$"{m_numStartingHandCards}"]);
        coinBack.Object.SetActive(!m_isStartingPlayer);
        turnOrderText.Set(m_isStartingPlayer ? LocIDs.PreBattle_FirstTurn : LocIDs.PreBattle_SecondTurn);
        m_timer = Settings.TimeToChooseStartingHand;
        // Without this call, the panel would first show the time of the previous match.
        ShowTime();
        clock.Run(m_timer, Color.Parse("#8CF05A"));
        // Update stands still while this is true, so it must be cleared for the countdown to run
        // again.
        m_startGameCalled = false;
        backdrop.Artwork = DistantArena.ForCurrentMatch;
        if (playerLook is not null)
            playerKorvu.Show(playerLook, Pose.Relaxed);
        if (opponentLook is not null)
            opponentKorvu.Show(opponentLook, OpponentPose);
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
        // The check above comes before this step, so 0 is shown for a frame before the hand is
        // sent.
        m_timer = MathF.Max(m_timer - Time.Delta, 0);
        ShowTime();
    }

    /// <summary>
    /// Draws the offer at random without putting cards back. A missing deck gives an empty list,
    /// and a small deck fewer cards than the setting asks for.
    /// </summary>
    internal static List<CardID> PickOfferedCards(Deck? deck)
    {
        // The mana coin is not offered, because CompleteHand gives it to the second player.
        var cards = (deck?.cards ?? []).Where(entry => entry.id.id != Settings.ManaCoinCardID)
            .SelectMany(entry => Enumerable.Repeat(entry.id, entry.amount)).ToList();
        var pickedCards = new List<CardID>();
        while (pickedCards.Count < Settings.NumStartingHandCardOptions && cards.Count > 0)
        {
            // A card with several copies in the deck is as likely as a single card.
            var distinctCards = cards.Distinct().ToList();
            var pickedCard = distinctCards[Random.Shared.Next(distinctCards.Count)];
            // Only one copy leaves the pool. From A, A, B the first pick is A or B with equal
            // chance; after A, the pool is A, B, so A can be offered twice but not three times.
            cards.Remove(pickedCard);
            pickedCards.Add(pickedCard);
        }
        return pickedCards;
    }

    /// <summary>
    /// Keeps the selected cards and fills the gap with the cheapest others; equal costs keep the
    /// order of the offer. With a hand of 3, one selected card of cost 5 and others of cost 4, 1
    /// and 2, the result has costs 5, 1, 2. The mana coin comes on top of handSizeWithoutCoin.
    /// </summary>
    internal static List<CardID> CompleteHand(IReadOnlyList<(CardID Id, bool IsSelected, int Cost)> offeredCards,
        int handSizeWithoutCoin, bool isStartingPlayer)
    {
        var hand = offeredCards.Where(card => card.IsSelected).Select(card => card.Id).ToList();
        hand.AddRange(offeredCards.Where(card => !card.IsSelected).OrderBy(card => card.Cost)
            .Take(handSizeWithoutCoin - hand.Count)
            .Select(card => card.Id));
        if (!isStartingPlayer)
            hand.Add(new CardID(Settings.ManaCoinCardID, _isGold: false));
        return hand;
    }

    /// <summary>
    /// The selection follows the order of the row, not of the taps. Data is set for these cards
    /// because StartSelection has refreshed them.
    /// </summary>
    void UpdateSelectedCards() =>
        m_selectedCards = [.. VisibleCards.Where(card => card.IsSelected).Select(card => card.Data!)];

    IEnumerable<DeckBuilding_Card_Selectable> VisibleCards => m_uiCards.Take(offeredCardIds.Count);

    void ShowSelection()
    {
        m_confirmButton.IsInteractable = m_selectedCards.Count == m_numStartingHandCards;
        m_cardsSelectedText.SetTextDirectly($"{m_selectedCards.Count}/{m_numStartingHandCards}");
        for (var i = 0; i < m_uiCards.Count; i++)
        {
            var (card, isSelected) = (m_uiCards[i], m_uiCards[i].IsSelected);
            // The five centres lie at x = 236, 598, 960, 1322 and 1684. A card that is not
            // selected sits 46 units lower and is a little smaller.
            card.Area.Place(new(0, 1), FirstCardPosition + new Vector2(i * CardSpacing, isSelected ? 0 : -46),
                card.Area.SizeDelta, pivot: new(0.5f));
            card.Object.LocalScale = new(isSelected ? 1 : 0.95f);
        }
        // Four slots of 116 with gaps of 12 take 500 units and three of 148 take 468, which leaves
        // the right of the board to the count.
        var slotSize = m_numStartingHandCards > 3 ? 116 : 148;
        for (var i = 0; i < selectedCardSlots.Count; i++)
        {
            selectedCardSlots[i].Object.SetActive(i < m_numStartingHandCards);
            selectedCardSlots[i].Area.Place(new(0, 0.5f), new(22 + i * (slotSize + 12), 0), new(slotSize));
            selectedCardSlots[i].Artwork = i < m_selectedCards.Count ? Medal.Create(m_selectedCards[i])
                : new Medal("", Palette.Wine);
        }
    }

    void ShowTime()
    {
        // Rounding up shows 1 until the time is really over. At 4.9 seconds the text is still 5
        // but already has the warning colour.
        m_timerText.SetTextDirectly($"{MathF.Ceiling(m_timer)}");
        m_timerText.TextColour = m_timer < WarningSeconds ? Theme.Warning : Color.White;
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
        m_startGameCalled = true;
        // VisibleCards is the start of m_uiCards, so i is also the index in offeredCardIds.
        var offeredCards =
            VisibleCards.Select((card, i) => (offeredCardIds[i], card.IsSelected, card.Data!.ManaCost)).ToList();
        var hand = CompleteHand(offeredCards, m_numStartingHandCards, m_isStartingPlayer).ToArray();
        if (GameplayService.gameState.currentPlayer is not { } player
            || GameplayService.gameplayUIManager is not { } screen)
            return;
        GameNetworkClient.Instance!.RaiseNetworkEvent(actorID: null, NetworkProtocol.StartingHandSelection,
            ReceiverGroup.MasterClient,
            new StartingHandSelectionMessage { playerNetId = player.photonID, cardIds = hand }.SeralizeData());
        // The screen gets the same cards as the message, with the mana coin for the second player.
        screen.startingHandPool = [.. hand];
        StartRoutine(CloseWhenMatchBegins(screen));
    }

    IEnumerator CloseWhenMatchBegins(GameplayUIManager screen)
    {
        if (GameplayService.gameState is { gameStarted: false, gameEnded: false })
            UIPanelService.GetPanel<PNL_WaitForServerPopup>().Show(LocIDs.PreBattle_WaitingForOpponent);
        // A missing local player also ends the wait; otherwise the panel would stay open until the
        // match state changed.
        yield return Wait.Until(static () => NetworkingUtils.GetLocalPlayer() is null
            || GameplayService.gameState is { gameStarted: true } or { gameEnded: true });
        UIPanelService.GetPanel<PNL_WaitForServerPopup>().Close();
        // The screen may have been destroyed during the wait.
        if (screen.IsAlive())
        {
            screen.playerPlinthTarget.OnGameStart();
            screen.opponentPlinthTarget.OnGameStart();
        }
        yield return Wait.Seconds(HeroEntranceSeconds);
        UI_ClosePopup_Confirm();
        EventManager.Fire(this, new Au_GameStart());
    }

    /// <summary>
    /// Sets m_timerText and clock, which StartSelection needs, so Template must call this before
    /// the panel is shown.
    /// </summary>
    void AddClock(SceneObject root)
    {
        var disc = root.AddCustomPainting(static (canvas, area) =>
        {
            using var circle = Skia.Circle(area.MidX, area.MidY, area.Width / 2);
            canvas.DrawShadow(circle, size: 12);
            canvas.Stroke(circle, Skia.Ink, width: 10);
            canvas.FillWithGradient(circle, topColor: Skia.Hex("#5A2A4A"), bottomColor: Skia.Hex("#2E1530"));
        }, overhang: 30, "Clock");
        disc.Area.Place(Vector2.One, new(-34, -26), new(156));
        var ring = disc.Object.AddImage(TurnClock.RingPicture, "Time");
        ring.Area.Fill(8, 8, 8, 8);
        ring.FillDirection = FillDirection.Clockwise;
        m_timerText = disc.Object.AddText("", TextStyle.Number with { Size = 72 });
        clock = disc.Object.Add<TurnClock>(turnClock => turnClock.ring = ring);
    }
}
