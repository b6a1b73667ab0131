using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Decks;
using Korvu.Game.UI.Alerts;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle.Before;

/// <summary>
/// Lets the player choose the starting hand. When the time is up, the cheapest cards fill the places that are left.
/// </summary>
public sealed class PNL_HandSelection : UIPanel
{
    const float Hurry = 5, LateEntrance = 0.2f, Step = 362;
    const int Most = 5;

    static readonly Vector2 First = new(236, -446);

    /// <summary>Far enough away to show wings completely.</summary>
    static readonly Pose Peeking = Pose.Face with { Distance = 4.8f, Height = 1.85f };

    readonly List<DeckBuilding_Card_Selectable> m_uiCards = [];
    readonly List<Painting> places = [];
    List<UI_CardData> m_selectedCards = [];
    List<CardID> offers = [];
    Button m_confirmButton = null!;
    UILocLabelTextMesh m_title = null!, m_timerText = null!, m_cardsSelectedText = null!, order = null!;
    Painting backdrop = null!, otherSide = null!;
    CreaturePicture own = null!, rival = null!;
    TurnClock clock = null!;
    float m_timer;
    int m_numStartingHandCards;
    bool m_startGameCalled, m_isStartingPlayer;

    public static UIPanelReference Template =>
        UIPanelReference.Of<PNL_HandSelection>(CardGame_UIPanelIds.HandSelection, static panel =>
        {
            var root = panel.Object;
            // The match's keyboard shortcuts must not work before the table is visible.
            root.Add<FocusScope>();
            panel.backdrop = root.AddPainting(new DistantArena("terrace"), "Arena");
            panel.backdrop.Area.Fill(-60, 0, -60, 0);
            panel.rival = root.AddCreature();
            panel.rival.Area.At(new(0, 1), new(1640, -14), new(240, 300), new(0.5f, 1));
            for (var i = 0; i < Most; i++)
            {
                var card = DeckBuilding_Card_Selectable.AddTo(root);
                card.OnTapAction += panel.OnCardTapped;
                panel.m_uiCards.Add(card);
            }
            panel.own = root.AddCreature();
            panel.own.Area.At(default, new(186, -70), new(380, 400), new(0.5f, 0));

            panel.m_title = root.AddTitleBand(LocIDs.PreBattle_ChooseStartingHand, Palette.Rose, 84);
            panel.m_title.Background.At(new(0.5f, 1), new(0, -28), new(760, 120));
            var coin = root.AddBoard(Palette.Lacquer);
            coin.Area.At(new(0, 1), new(60, -34), new(496, 86));
            foreach (var side in (ReadOnlySpan<Painting>)[coin.Object.AddCoin(),
                panel.otherSide = PNL_StartingPlayer.AddOtherSide(coin.Object)])
                side.Area.At(new(0, 0.5f), new(16, 0), new(112), new(0.5f));
            panel.order = coin.Object.AddLabel(0, TextStyle.Caption with { Size = 38 });
            panel.order.Area.Fill(84, 4, 18, 4);
            panel.AddClock(root);

            var board = root.AddBoard(Palette.Lacquer);
            board.Area.At(default, new(430, 36), new(742, 172));
            for (var i = 0; i < Most - 1; i++)
            {
                var place = board.Object.AddPainting(new Medal("card-play", Color.White), "Place");
                place.RaycastTarget = false;
                panel.places.Add(place);
            }
            panel.m_cardsSelectedText = board.Object.AddText("", TextStyle.Headline with { Size = 96 });
            panel.m_cardsSelectedText.Area.At(new(1, 0.5f), new(-14, 0), new(216, 130));
            panel.m_confirmButton = root.AddMainButton(LocIDs.Popup_Confirm, "fist", panel.OnConfirmButtonPressed)
                .WithShortcut(Key.Enter);
            panel.m_confirmButton.Area.At(default, new(1226, 30), new(650, 180));
        });

    static GameInteractionSettings Settings => MasterServerManager.Settings;

    public void OnConfirmButtonPressed()
    {
        EventManager.Fire(this, new Au_ConfirmHandSelection());
        ShowKeys(false);
        SendChoice();
    }

    public void OnCardTapped(DeckBuilding_Card_Selectable uiCard)
    {
        if (CountSelected() > m_numStartingHandCards)
        {
            uiCard.Deselect();
            CountSelected();
        }
        ShowChoice();
    }

    /// <summary>Prepares the arena of the next match as the background.</summary>
    internal void PaintAhead()
    {
        backdrop.Artwork = DistantArena.Current;
        World.Canvases.PaintAhead(Object);
    }

    protected override void OnTurnOn()
    {
        m_isStartingPlayer = GameplayService.gameState.currentPlayer is { isActivePlayer: true };
        EventManager.Fire(this, new Au_HandSelectionPopup());
        Begin(Draw(GameplayService.Account.CurrentPlayerDeck), GameplayService.gameState.currentPlayer?.korvuData,
            GameplayService.gameState.currentOpponent?.korvuData);
    }

    internal void Begin(List<CardID> offered, Korvu_LocalData? player, Korvu_LocalData? opponent)
    {
        offers = offered;
        ShowKeys(true);
        for (var i = 0; i < m_uiCards.Count; i++)
        {
            m_uiCards[i].Object.SetActive(i < offers.Count);
            if (i < offers.Count)
                m_uiCards[i].Refresh(CardService.instance.GetShownCard(offers[i]), offers[i]);
        }
        m_numStartingHandCards = Math.Min(offers.Count, Settings.NumStartingHandCards + (m_isStartingPlayer ? 0 : 1));
        m_title.SetSubstituteStrings([$"{m_numStartingHandCards}"]);
        otherSide.Object.SetActive(!m_isStartingPlayer);
        order.Set(m_isStartingPlayer ? LocIDs.PreBattle_FirstTurn : LocIDs.PreBattle_SecondTurn);
        m_timer = Settings.TimeToChooseStartingHand;
        // The first frame is drawn before any update, and would still show the time of the previous match.
        ShowTime();
        clock.Run(m_timer, Color.Parse("#8CF05A"));
        m_startGameCalled = false;
        backdrop.Artwork = DistantArena.Current;
        if (player is not null)
            own.Show(player, Pose.Rest);
        if (opponent is not null)
            rival.Show(opponent, Peeking);
        CountSelected();
        ShowChoice();
    }

    protected override void Update()
    {
        if (m_startGameCalled)
            return;
        // The match can end before it begins, if a player gives up.
        if (m_timer <= 0 || GameplayService.gameState.gameEnded)
            SendChoice();
        m_timer = MathF.Max(m_timer - Time.Delta, 0);
        ShowTime();
    }

    /// <summary>Each copy of a card can be offered once. The second player's coin is never offered.</summary>
    internal static List<CardID> Draw(Deck? deck)
    {
        var cards = (deck?.cards ?? []).Where(entry => entry.id.id != Settings.ManaCoinCardID)
            .SelectMany(entry => Enumerable.Repeat(entry.id, entry.amount)).ToList();
        // Each entry of the deck is equally likely, however many copies it has.
        var offers = new List<CardID>();
        while (offers.Count < Settings.NumStartingHandCardOptions && cards.Count > 0)
        {
            var kinds = cards.Distinct().ToList();
            var drawn = kinds[Random.Shared.Next(kinds.Count)];
            cards.Remove(drawn);
            offers.Add(drawn);
        }
        return offers;
    }

    /// <summary>
    /// Returns the chosen cards in order, then the cheapest other cards if some are missing, and the coin for the
    /// second player.
    /// </summary>
    internal static List<CardID> Complete(IReadOnlyList<(CardID Id, bool IsSelected, int Cost)> offered,
        int wanted, bool isStartingPlayer)
    {
        var kept = offered.Where(offer => offer.IsSelected).Select(offer => offer.Id).ToList();
        kept.AddRange(offered.Where(offer => !offer.IsSelected).OrderBy(offer => offer.Cost).Take(wanted - kept.Count)
            .Select(offer => offer.Id));
        if (!isStartingPlayer)
            kept.Add(new CardID(Settings.ManaCoinCardID, false));
        return kept;
    }

    int CountSelected()
    {
        m_selectedCards = [.. Shown.Where(card => card.IsSelected).Select(card => card.Data!)];
        return m_selectedCards.Count;
    }

    IEnumerable<DeckBuilding_Card_Selectable> Shown => m_uiCards.Take(offers.Count);

    void ShowChoice()
    {
        m_confirmButton.Interactable = m_selectedCards.Count == m_numStartingHandCards;
        m_cardsSelectedText.SetTextDirectly($"{m_selectedCards.Count}/{m_numStartingHandCards}");
        for (var i = 0; i < m_uiCards.Count; i++)
        {
            var (card, isChosen) = (m_uiCards[i], m_uiCards[i].IsSelected);
            card.Area.At(new(0, 1), First + new Vector2(i * Step, isChosen ? 0 : -46), card.Area.SizeDelta, new(0.5f));
            card.Object.LocalScale = new(isChosen ? 1 : 0.95f);
        }
        var size = m_numStartingHandCards > 3 ? 116 : 148;
        for (var i = 0; i < places.Count; i++)
        {
            places[i].Object.SetActive(i < m_numStartingHandCards);
            places[i].Area.At(new(0, 0.5f), new(22 + i * (size + 12), 0), new(size));
            places[i].Artwork = i < m_selectedCards.Count ? Medal.Of(m_selectedCards[i]) : new Medal("", Palette.Wine);
        }
    }

    void ShowTime()
    {
        m_timerText.SetTextDirectly($"{MathF.Ceiling(m_timer)}");
        m_timerText.TextColour = m_timer < Hurry ? Theme.Warning : Color.White;
    }

    void ShowKeys(bool isShown)
    {
        foreach (var part in (ReadOnlySpan<SceneObject>)[m_confirmButton.Object, clock.Object,
            m_cardsSelectedText.Object])
            part.SetActive(isShown);
    }

    void SendChoice()
    {
        if (m_startGameCalled)
            return;
        m_startGameCalled = true;
        var offered = Shown.Select((card, i) => (offers[i], card.IsSelected, card.Data!.ManaCost)).ToList();
        var hand = Complete(offered, m_numStartingHandCards, m_isStartingPlayer).ToArray();
        if (GameplayService.gameState.currentPlayer is not { } player
            || GameplayService.gameplayUIManager is not { } screen)
            return;
        GameNetworkClient.Instance!.RaiseNetworkEvent(null, NetworkProtocol.StartingHandSelection,
            ReceiverGroup.MasterClient,
            new StartingHandSelectionMessage { playerNetId = player.photonID, cardIds = hand }.SeralizeData());
        screen.startingHandPool = [.. hand];
        StartRoutine(WaitForMatch(screen));
    }

    IEnumerator WaitForMatch(GameplayUIManager screen)
    {
        if (GameplayService.gameState is { gameStarted: false, gameEnded: false })
            UIPanelService.GetPanel<PNL_WaitForServerPopup>().Show(LocIDs.PreBattle_WaitingForOpponent);
        yield return Wait.For(static () => NetworkingUtils.GetLocalPlayer() is null
            || GameplayService.gameState is { gameStarted: true } or { gameEnded: true });
        UIPanelService.GetPanel<PNL_WaitForServerPopup>().StopWaiting();
        if (screen.IsAlive())
        {
            screen.playerPlinthTarget.OnGameStart();
            screen.opponentPlinthTarget.OnGameStart();
        }
        yield return Wait.Seconds(LateEntrance);
        UI_ClosePopup_Confirm();
        EventManager.Fire(this, new Au_GameStart());
    }

    void AddClock(SceneObject root)
    {
        var disc = root.AddDrawing(static (canvas, area) =>
        {
            using var well = Skia.Circle(area.MidX, area.MidY, area.Width / 2);
            canvas.DrawShadow(well, 12);
            canvas.Stroke(well, Skia.Ink, 10);
            canvas.Fill(well, Skia.Hex("#5A2A4A"), Skia.Hex("#2E1530"));
        }, 30, "Clock");
        disc.Area.At(Vector2.One, new(-34, -26), new(156));
        var ring = disc.Object.AddImage(TurnClock.RingPicture, "Time");
        ring.Area.Fill(8, 8, 8, 8);
        ring.Fill = ImageFill.Clockwise;
        m_timerText = disc.Object.AddText("", TextStyle.Number with { Size = 72 });
        clock = disc.Object.Add<TurnClock>(turnClock => turnClock.ring = ring);
    }
}
