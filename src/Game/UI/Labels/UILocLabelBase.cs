/*
 * Finds the text of a label, by text id or as given directly, and hands it to a subclass that
 * displays it. The setters and OnEnable lead to Refresh, which runs Init if needed, sets the font
 * for the language and then passes the text to SetTextContent. The fade-in runs beside this:
 * TextState starts or ends it, Update raises FadeInAmount, and subclasses draw it in the virtual
 * fade-in methods.
 */
using System.Text;
using Korvu.Game.UI.Labels.Effects;
using LocalisationOverrides;

namespace Korvu.Game.UI.Labels;

/// <summary>Shows a text in the player's language.</summary>
public abstract class UILocLabelBase : Component
{
    // Characters per second.
    public const float SlowFadeInSpeed = 10;
    public const float NormalFadeInSpeed = 50;
    public const float FastFadeInSpeed = 90;

    int assignedLocHashId;
    /// <summary>
    /// The parts of a text are kept, not just the finished text, so that Refresh can build it again
    /// in another language.
    /// </summary>
    LocSubstring[]? locSubstituteStrings;
    Vector4[]? highlightedTextColours;
    Func<string>? composeText;
    bool composedTextHasMarkup, fadeInText;
    TextStates textState = TextStates.AllTextShown;

    /// <summary>Raised only for <see cref="FadeInTypes.Typewriter"/>.</summary>
    public event Action? OnCharacterFadeIn;

    /// <summary>If false, the label sets only the font, and leaves the text as it is.</summary>
    public bool LocaliseText { get; set; } = true;

    public LocID AssignedLocID
    {
        get => assignedLocHashId;
        set
        {
            // Unlike Set, this keeps the substitute strings and colours from before.
            assignedLocHashId = value;
            TextUsageType = TextUsageTypes.IsUsingLocString;
            Refresh();
        }
    }

    public LocalisationFontTypes AssignedFontType { get; set; }

    public bool ForceUpperCase { get; set; }

    public TextMeshEffectSet? AvailableEffects { get; set; }

    public FadeInTypes FadeInType { get; set; }

    public FadeInSpeeds FadeInSpeed { get; set; }

    /// <summary>
    /// The share of the text that has appeared, counted from 0. The last step can go past 1.
    /// </summary>
    public float FadeInAmount { get; set; }

    public TextUsageTypes TextUsageType { get; private set; }

    public TextStates TextState
    {
        get => textState;
        set
        {
            fadeInText = value == TextStates.FadingIn;
            // Must be set before the methods below run: they can rebuild the layout, whose handler
            // reads the state to decide whether to write alpha.
            textState = value;
            if (fadeInText)
            {
                // Comes first because the rebuilt layout takes its alpha from this amount.
                FadeInAmount = 0;
                InitialiseTextFadeIn();
                return;
            }
            ShowFullTextFadeIn();
            // Lets a subclass draw its effects at once. This does not recurse when a fade-in ends
            // within Update, as UpdateTextFadeIn returns at once in the new state.
            Update();
        }
    }

    public float TextFadeInSpeed => GetFadeInSpeed(FadeInSpeed);

    /// <summary>
    /// Must be true after Init, or each Refresh would run Init again.
    /// </summary>
    public abstract bool IsTextInitialised { get; }

    public abstract int CharacterCount { get; }

    public abstract Color TextColour { get; set; }

    public virtual float CharacterSpacing { get; set; }

    public virtual float WordSpacing { get; set; }

    public virtual float LineSpacing { get; set; }

    public virtual float ParagraphSpacing { get; set; }

    /// <summary>
    /// The language of a text that was set with <c>SetTextDirectly</c>. Null stands for the player's language.
    /// </summary>
    protected LocLanguages? DirectTextLanguage { get; private set; }

    public void Set(int _locHashId, LocSubstring[]? _substrings, Vector4[]? _highlightedTextColours)
    {
        // Without this, the font would still follow the language of an earlier direct text.
        DirectTextLanguage = null;
        (assignedLocHashId, locSubstituteStrings, highlightedTextColours) =
            (_locHashId, _substrings, _highlightedTextColours);
        TextUsageType = TextUsageTypes.IsUsingLocString;
        Refresh();
    }

    public void Set(int _locHashId) => Set(_locHashId, _substrings: null, _highlightedTextColours: null);

    public void Set(int _locHashId, LocSubstring[]? _substrings) =>
        Set(_locHashId, _substrings, _highlightedTextColours: null);

    public void Set(int _locHashId, Vector4[]? _highlightedTextColours) =>
        Set(_locHashId, _substrings: null, _highlightedTextColours);

    public void Set(LocID _locId) => Set((int)_locId);

    public void Set(LocID _locId, LocSubstring[]? _substrings) => Set((int)_locId, _substrings);

    public void Set(LocID _locId, Vector4[]? _highlightedTextColours) => Set((int)_locId, _highlightedTextColours);

    public void Set(LocID _locId, LocSubstring[]? _substrings, Vector4[]? _highlightedTextColours) =>
        Set((int)_locId, _substrings, _highlightedTextColours);

    public void Set(LocStruct _locStruct) =>
        Set((int)_locStruct.locId, _locStruct.locSubstrings, _locStruct.highlightedTextColours);

    public void SetSubstituteStrings(LocSubstring[]? _subsituteStrings)
    {
        locSubstituteStrings = _subsituteStrings;
        Refresh();
    }

    public void SetHighlightedTextColours(Vector4[]? _highlightedTextColours)
    {
        highlightedTextColours = _highlightedTextColours;
        Refresh();
    }

    /// <summary>The label changes at the next <see cref="Refresh"/>.</summary>
    public void SetAssignedFontStyle(LocalisationFontTypes _fontStyle) => AssignedFontType = _fontStyle;

    /// <param name="_hasMarkup">Must be false for texts that players have written.</param>
    public void SetTextDirectly(string? _text, LocLanguages _language = LocLanguages.English, bool _hasMarkup = false)
    {
        TextUsageType = TextUsageTypes.WasSetDirectly;
        (DirectTextLanguage, composeText) = (_language, null);
        // With composeText null, this prepares only the component and the font. The string itself
        // is not stored, so a later Refresh leaves the displayed text as it is.
        Refresh();
        ShowDirectly(_text, _hasMarkup);
    }

    /// <param name="_compose">Called again when the language changes.</param>
    public void SetTextDirectly(Func<string> _compose, bool _hasMarkup = false)
    {
        TextUsageType = TextUsageTypes.WasSetDirectly;
        (DirectTextLanguage, composeText, composedTextHasMarkup) = (null, _compose, _hasMarkup);
        // Composes and shows the text too, and does so again at later refreshes, so the function
        // must stay callable.
        Refresh();
    }

    public virtual void Refresh()
    {
        // A text can be set before OnCreate has run.
        if (!IsTextInitialised)
            Init();
        // Starts the fade-in again from 0. The flag can be true while textState is AllTextShown,
        // after a refresh without a text id.
        if (fadeInText)
            TextState = TextStates.FadingIn;
        OverrideFont(FontOverrideScriptable.Of(DirectTextLanguage ?? LocManager.CurrentLanguage),
            _skipHindiFont: false);
        if (TextUsageType == TextUsageTypes.WasSetDirectly)
        {
            if (composeText is not null)
                ShowDirectly(composeText(), composedTextHasMarkup);
            return;
        }
        // Id 0 stands for no text, so it is not looked up and logs no error.
        if (assignedLocHashId == 0)
        {
            // Sets the field instead of the property, so fadeInText survives and the fade-in
            // starts once a later refresh has a text.
            textState = TextStates.AllTextShown;
            SetTextContent("", _shouldRenderRightToLeft: false);
            return;
        }
        var text = GetSanitisedText();
        // Pure ASCII texts, such as numbers, keep running from left to right in right-to-left
        // languages.
        ShowText(text, LocManager.IsLanguageRightToLeft() && !Ascii.IsValid(text));
    }

    /// <summary>
    /// The speeds of AvailableEffects come before the constants. Instant gets the normal speed
    /// here: as the label's own speed it halts the fade-in elsewhere, so this matters only for an
    /// effect's speed.
    /// </summary>
    public float GetFadeInSpeed(FadeInSpeeds _speed) => _speed switch
    {
        FadeInSpeeds.Fast => AvailableEffects?.FastFadeInSpeed ?? FastFadeInSpeed,
        FadeInSpeeds.Slow => AvailableEffects?.SlowFadeInSpeed ?? SlowFadeInSpeed,
        _ => AvailableEffects?.NormalFadeInSpeed ?? NormalFadeInSpeed,
    };

    protected abstract void Init();

    protected abstract void SetTextContent(string _text, bool _shouldRenderRightToLeft);

    protected abstract void ForceTextExpansion();

    protected virtual void OverrideFont(FontOverrideScriptable? _fontOverride, bool _skipHindiFont) { }

    /// <summary>
    /// Subclasses without a visible fade-in can leave this and the methods below empty; the state
    /// still reaches AllTextShown in time.
    /// </summary>
    protected virtual void InitialiseTextFadeIn() { }

    protected virtual void UpdateTextFadeInAmount(float _fadeInAmount) { }

    protected virtual void ShowFullTextFadeIn() { }

    protected virtual void UpdateTextFadeIn(float _fadeInSpeed)
    {
        if (textState == TextStates.AllTextShown || FadeInSpeed == FadeInSpeeds.Instant || FadeInAmount >= 1)
            return;
        // Turns characters per second into a share of the text: at 50 per second, 100 characters
        // and a frame of 0.02 seconds add 0.01, so the whole takes 2 seconds. An empty text
        // finishes at once instead of dividing by 0.
        FadeInAmount += CharacterCount == 0 ? 1 : Time.Delta * _fadeInSpeed / CharacterCount;
        UpdateTextFadeInAmount(FadeInAmount);
        if (FadeInAmount >= 1)
            TextState = TextStates.AllTextShown;
    }

    protected void RaiseCharacterFadeIn() => OnCharacterFadeIn?.Invoke();

    protected override void OnCreate()
    {
        if (!IsTextInitialised)
            Init();
    }

    /// <summary>
    /// Also starts a fade-in that was still running from the beginning.
    /// </summary>
    protected override void OnEnable() => Refresh();

    protected override void Update() => UpdateTextFadeIn(TextFadeInSpeed);

    /// <summary>
    /// Escaping makes tags in the text appear as plain characters. Null counts as empty.
    /// </summary>
    void ShowDirectly(string? text, bool hasMarkup) =>
        ShowText(hasMarkup ? text ?? "" : LocManager.EscapeMarkup(text ?? ""), rightToLeft: false);

    void ShowText(string text, bool rightToLeft)
    {
        // The text must be in place before the fade-in starts, as InitialiseTextFadeIn may lay it
        // out.
        SetTextContent(text, rightToLeft);
        if (textState != TextStates.FadingIn)
            return;
        FadeInAmount = 0;
        InitialiseTextFadeIn();
    }

    string GetSanitisedText()
    {
        var locStruct = new LocStruct(assignedLocHashId, locSubstituteStrings, highlightedTextColours);
        if (LocManager.TryGetTextViaLocHashID(locStruct, out var textOrError) == LocManager.LocStatus.Success)
            return textOrError;
        LocalisationOverrides.Debug.LogError($"'{Object.Name}' => {textOrError}", this);
        // After a failed lookup, development builds show the error message and let it overflow so
        // that it can be read. Other builds try English, then show nothing.
        if (BuildKind.IsDevelopment)
        {
            ForceTextExpansion();
            return textOrError;
        }
        return LocManager.TryGetTextViaLocHashID(locStruct, LocLanguages.English, out var englishText)
            == LocManager.LocStatus.Success ? englishText : "";
    }
}
