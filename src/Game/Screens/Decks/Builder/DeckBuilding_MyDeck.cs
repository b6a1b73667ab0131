using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Engine.Tweens;
using Korvu.Game.UI.Words;
using Korvu.Records.Content;

namespace Korvu.Game.Screens.Decks;

/// <summary>A summary of a deck. The player can edit the deck's name here.</summary>
public sealed class DeckBuilding_MyDeck : Component
{
    /// <summary>Names can only contain characters with lower codes than this one.</summary>
    const char FirstForbiddenLetter = (char)256;

    Deck? m_deck;
    int shownCount = -1;

    public event Action<string>? OnDeckNameChangedAction;

    // The parts of the summary. Some screens show only a few of them, so each can be null.
    public UILocLabelTextMesh? m_deckName { get; set; }
    public UILocLabelTextMesh? m_cardCount { get; set; }
    public UILocLabelTextMesh? m_korvPowerName { get; set; }
    public UILocLabelTextMesh? m_korvPowerStats { get; set; }
    public UILocLabelTextMesh? m_ManaCost { get; set; }
    public Image? m_powerIcon { get; set; }
    public Image? m_selectedIcon { get; set; }
    public Painting? CardBack { get; set; }
    public ManaCurve? Curve { get; set; }
    public TextField? m_deckNameInputField { get; set; }

    public int m_deckNamecharacterLimit { get; set; } = 15;

    public Deck? Deck => m_deck;

    public void Refresh(Deck deck)
    {
        m_deck = deck;
        m_deckName?.SetTextDirectly(deck.name);
        ShowCount(deck.GetNumCards());
        var power = AbilityService.instance.GetKorvPowerData(deck.kavomariPower);
        m_korvPowerName?.SetTextDirectly(() => KorvuStringGenerator.GetPowerName(power.playfabData.korvuPowerID));
        m_korvPowerStats?.SetTextDirectly(
            () => KorvuStringGenerator.GetPowerDesc(power.playfabData.korvuPowerID), _hasMarkup: true);
        m_ManaCost?.SetTextDirectly($"{power.playfabData.korvuPowerCost}");
        m_powerIcon?.Sprite = DeckEmblems.PowerIcon(power);
        CardBack?.Artwork = new CardBackArt(deck.cardBack);
        SetManaCurve(deck);
    }

    public void SetManaCurve(Deck deckData) => Curve?.Show(deckData);

    public void ShowSelectedIcon(bool show) => m_selectedIcon?.Object.SetActive(show);

    public void SelectDeckNameInputField() => m_deckNameInputField?.Focus();

    public void ResetTextInput() => m_deckNameInputField?.SetSilently("");

    protected override void OnEnable()
    {
        if (m_deckNameInputField is null)
            return;
        ResetTextInput();
        m_deckNameInputField.OnChanged += OnTextUpdated;
        m_deckNameInputField.OnSubmitted += OnTextSubmit;
        m_deckNameInputField.OnFocusChanged += OnNameFocusChanged;
        OnNameFocusChanged(false);
    }

    protected override void OnDisable()
    {
        if (m_deckNameInputField is null)
            return;
        m_deckNameInputField.OnChanged -= OnTextUpdated;
        m_deckNameInputField.OnSubmitted -= OnTextSubmit;
        m_deckNameInputField.OnFocusChanged -= OnNameFocusChanged;
    }

    void OnTextUpdated(string text)
    {
        var allowed = string.Concat(text.Where(letter => letter < FirstForbiddenLetter));
        if (allowed.Length > m_deckNamecharacterLimit)
            allowed = allowed[..m_deckNamecharacterLimit];
        else if (allowed.Length == text.Length
            && ProfanityFilter.FindMatchingLists(text).Contains(ProfanityFilter.SpecialCharacters))
            allowed = allowed[..^1];
        if (allowed != text)
            m_deckNameInputField!.Text = allowed;
    }

    void OnTextSubmit(string text)
    {
        ResetTextInput();
        if (text.Length > 0)
            OnDeckNameChangedAction?.Invoke(text);
        m_deckNameInputField!.Unfocus();
    }

    /// <summary>The text field covers the name, so only one of them is visible.</summary>
    void OnNameFocusChanged(bool isWriting)
    {
        // If the player clicks "Save" while editing, the new name is accepted. Only Escape discards it.
        if (!isWriting && m_deckNameInputField!.Text is { Length: > 0 } name && !World.Input.WasPressed(Key.Escape))
            OnTextSubmit(name);
        ResetTextInput();
        m_deckName?.Object.SetActive(!isWriting);
        // The current name is the placeholder while the player types.
        m_deckNameInputField!.Get<PlaceholderLabel>()?.SetTextDirectly(isWriting ? m_deck?.name : "");
        m_deckNameInputField.Get<Image>()?.Color = isWriting ? Color.White : Color.Clear;
    }

    void ShowCount(int count)
    {
        if (m_cardCount is null)
            return;
        var size = GameTables.Shipped.MatchSettings.MaxNumCardsInDeck;
        m_cardCount.TextColour = Color.Parse(count == size ? "#1F7A50" : "#D8352E");
        m_cardCount.SetTextDirectly($"{count}/{size}");
        if (shownCount >= 0 && shownCount != count)
        {
            m_cardCount.Object.KillTweens();
            m_cardCount.Object.LocalScale = new(1.25f);
            m_cardCount.Object.ScaleTo(1, 0.3f).With(Ease.OutBack);
        }
        shownCount = count;
    }
}
