/*
 * Shows a deck's name, card count, power, card back and mana curve, and lets the player type a new
 * name. Refresh fills whichever of the optional widgets have been assigned. The name field reports
 * to three handlers that OnEnable subscribes: OnTextUpdated restricts the typed text, and
 * OnTextSubmit, reached by submitting or by leaving the field, raises OnDeckNameChangedAction. The
 * deck isn't renamed here; that is left to the listeners.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Engine.Tweens;
using Korvu.Game.UI.Words;
using Korvu.Records.Content;

namespace Korvu.Game.Screens.Decks;

/// <summary>The summary of a deck, in which the player can change the deck's name.</summary>
public sealed class DeckBuilding_MyDeck : Component
{
    const char FirstCharacterAfterLatin1 = (char)256;

    Deck? m_deck;
    /// <summary>
    /// Negative until a count has been shown, so that the first one appears without the animation.
    /// </summary>
    int shownCardCount = -1;

    public event Action<string>? OnDeckNameChangedAction;

    public UILocLabelTextMesh? m_deckName { get; set; }
    public UILocLabelTextMesh? m_cardCount { get; set; }
    public UILocLabelTextMesh? m_korvPowerName { get; set; }
    public UILocLabelTextMesh? m_korvPowerStats { get; set; }
    public UILocLabelTextMesh? m_ManaCost { get; set; }
    public Image? m_powerIcon { get; set; }
    public Image? m_selectedIcon { get; set; }
    public ArtworkImage? CardBack { get; set; }
    public ManaCurve? Curve { get; set; }
    public TextField? m_deckNameInputField { get; set; }

    public int m_deckNamecharacterLimit { get; set; } = 15;

    public Deck? Deck => m_deck;

    public void Refresh(Deck deck)
    {
        m_deck = deck;
        m_deckName?.SetTextDirectly(deck.name);
        ShowCardCount(deck.GetNumCards());
        var power = AbilityService.instance.GetKorvPowerData(deck.kavomariPower);
        m_korvPowerName?.SetTextDirectly(() => KorvuStringGenerator.GetPowerName(power.playfabData.korvuPowerID));
        m_korvPowerStats?.SetTextDirectly(
            () => KorvuStringGenerator.GetPowerDesc(power.playfabData.korvuPowerID), _hasMarkup: true);
        m_ManaCost?.SetTextDirectly($"{power.playfabData.korvuPowerCost}");
        m_powerIcon?.Sprite = DeckEmblems.GetPowerIcon(power);
        CardBack?.Artwork = new CardBackArt(deck.cardBack);
        SetManaCurve(deck);
    }

    public void SetManaCurve(Deck deckData) => Curve?.Show(deckData);

    public void ShowSelectedIcon(bool show) => m_selectedIcon?.Object.SetActive(show);

    public void SelectDeckNameInputField() => m_deckNameInputField?.Focus();

    public void ResetTextInput() => m_deckNameInputField?.SetTextWithoutEvent("");

    /// <summary>
    /// The field must be assigned before the component is enabled, or its events aren't subscribed.
    /// Its text is cleared before the final call, which therefore submits nothing and only sets the
    /// look of the idle field.
    /// </summary>
    protected override void OnEnable()
    {
        if (m_deckNameInputField is null)
            return;
        ResetTextInput();
        m_deckNameInputField.OnChanged += OnTextUpdated;
        m_deckNameInputField.OnSubmitted += OnTextSubmit;
        m_deckNameInputField.OnFocusChanged += OnNameFocusChanged;
        OnNameFocusChanged(isEditing: false);
    }

    protected override void OnDisable()
    {
        if (m_deckNameInputField is null)
            return;
        m_deckNameInputField.OnChanged -= OnTextUpdated;
        m_deckNameInputField.OnSubmitted -= OnTextSubmit;
        m_deckNameInputField.OnFocusChanged -= OnNameFocusChanged;
    }

    /// <summary>
    /// Drops characters from code 256 upwards, then cuts the rest to the limit: "Ab€" becomes "Ab",
    /// and with a limit of 15, a text of 17 allowed characters keeps the first 15. If neither rule
    /// applies but the profanity filter reports a special character, the last character is dropped.
    /// </summary>
    void OnTextUpdated(string text)
    {
        var allowedText = string.Concat(text.Where(character => character < FirstCharacterAfterLatin1));
        if (allowedText.Length > m_deckNamecharacterLimit)
            allowedText = allowedText[..m_deckNamecharacterLimit];
        else if (allowedText.Length == text.Length
            && ProfanityFilter.FindProblems(text).Contains(ProfanityFilter.SpecialCharacterProblem))
            allowedText = allowedText[..^1];
        // Assigning only a changed text ends the cycle if the assignment raises OnChanged again.
        if (allowedText != text)
            m_deckNameInputField!.Text = allowedText;
    }

    void OnTextSubmit(string text)
    {
        // The field is cleared before it loses focus. Otherwise OnNameFocusChanged would still
        // find the text there and submit the name a second time.
        ResetTextInput();
        if (text.Length > 0)
            OnDeckNameChangedAction?.Invoke(text);
        m_deckNameInputField!.Unfocus();
    }

    void OnNameFocusChanged(bool isEditing)
    {
        // Leaving the field submits a name that has been typed, unless the player pressed Escape,
        // which discards it.
        if (!isEditing && m_deckNameInputField!.Text is { Length: > 0 } name && !World.Input.WasPressed(Key.Escape))
            OnTextSubmit(name);
        ResetTextInput();
        m_deckName?.Object.SetActive(!isEditing);
        // While the player is editing, the name label is hidden and the current name serves as the
        // placeholder instead.
        m_deckNameInputField!.Get<PlaceholderLabel>()?.SetTextDirectly(isEditing ? m_deck?.name : "");
        m_deckNameInputField.Get<Image>()?.Color = isEditing ? Color.White : Color.Clear;
    }

    void ShowCardCount(int count)
    {
        if (m_cardCount is null)
            return;
        var deckSize = GameTables.Shipped.MatchSettings.MaxNumCardsInDeck;
        // Only the exact deck size gets the first colour; too many cards look the same as too few.
        m_cardCount.TextColour = Color.Parse(count == deckSize ? "#1F7A50" : "#D8352E");
        m_cardCount.SetTextDirectly($"{count}/{deckSize}");
        if (shownCardCount >= 0 && shownCardCount != count)
        {
            // An earlier animation is stopped first, so that two quick changes don't both scale
            // the label.
            m_cardCount.Object.KillTweens();
            m_cardCount.Object.LocalScale = new(1.25f);
            m_cardCount.Object.ScaleTo(1, 0.3f).WithEase(Ease.OutBack);
        }
        shownCardCount = count;
    }
}
