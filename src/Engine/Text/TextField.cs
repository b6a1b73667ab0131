using System.Globalization;
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;

namespace Korvu.Engine.Text;

/// <summary>
/// A single-line text field. It creates the objects for its text. The background, which also receives the pointer, must
/// be added to the field's own object.
/// </summary>
public sealed class TextField : Selectable, IDragTarget, IFocusTarget
{
    const double BlinkSeconds = 0.5;

    string text = "", earlyInput = "";
    int anchor, caret;
    bool isWaitingForFocus;
    double lastActivity;
    TextMesh shownText = null!, placeholder = null!;
    TextSelection selection = null!;

    /// <summary>Raised when the player changes the text or <see cref="Text"/> is set.</summary>
    public event Action<string>? OnChanged;

    /// <summary>Raised when the player presses Enter.</summary>
    public event Action<string>? OnSubmitted;

    public event Action<bool>? OnFocusChanged;

    /// <summary>Raised when the limit cuts off a part of the input.</summary>
    public event Action? OnOverflow;

    public string Text
    {
        get => text;
        set
        {
            if (text != value)
                Replace(0, text.Length, value);
        }
    }

    /// <summary>The hint in an empty field.</summary>
    public string Placeholder { get; set; } = "";

    /// <summary>The maximum number of visible characters, or 0 for no limit.</summary>
    public int CharacterLimit { get; set; }

    /// <summary>For passwords: shows dots and does not copy anything to the clipboard.</summary>
    public bool IsSecret { get; set; }

    /// <summary>
    /// Whether keys such as Escape and the arrows only affect this field while the player is writing. In a popup, they
    /// should also reach the buttons.
    /// </summary>
    public bool CapturesKeys { get; set; }

    public TextFormat Format { get; set; } = new(Font.SemiBold, 36)
    {
        Alignment = TextAlignment.Left, WordWrap = false, HasTags = false,
    };

    public Color TextColor { get; set; } = Color.Ink;

    public Color PlaceholderColor { get; set; } = Color.Ink.WithAlpha(0.45f);

    public Color SelectionColor { get; set; } = Color.Parse("#3A86E866");

    /// <summary>The space at the left and at the right.</summary>
    public float Margin { get; set; } = 20;

    public bool HasFocus => World.Pointer.Focused == this;

    /// <summary>Whether the field accepts keyboard input at the moment.</summary>
    bool AcceptsKeys => CanInteract && FocusScope.AllowsKeyboard(Object);

    public string SelectedText => text[Math.Min(anchor, caret)..Math.Max(anchor, caret)];

    /// <summary>
    /// Requests the keyboard focus. If the panel around the field is still opening, the field receives the focus
    /// afterwards.
    /// </summary>
    public void Focus()
    {
        (isWaitingForFocus, earlyInput) = (true, "");
        TakeFocus();
    }

    public void Unfocus()
    {
        if (HasFocus)
            World.Pointer.Focus(null);
    }

    public void SelectAll() => (anchor, caret) = (0, text.Length);

    /// <summary>
    /// Shortens the text as if a limit had been reached, for rules other than <see cref="CharacterLimit"/>.
    /// </summary>
    public void Shorten(int length)
    {
        Text = text[..length];
        OnOverflow?.Invoke();
    }

    /// <summary>Changes the text without raising events.</summary>
    public void SetSilently(string value) => (text, anchor, caret) = (value, value.Length, value.Length);

    void IFocusTarget.OnFocusGained()
    {
        RestartBlinking();
        SelectAll();
        OnFocusChanged?.Invoke(true);
    }

    void IFocusTarget.OnFocusLost()
    {
        // The last letters and a click on something else can arrive in the same frame.
        if (AcceptsKeys)
            InsertTyped(World.Input);
        OnFocusChanged?.Invoke(false);
    }

    public override void OnPointerPress(in PointerEvent pointer)
    {
        base.OnPointerPress(pointer);
        if (!CanInteract)
            return;
        Focus();
        anchor = caret = IndexAt(pointer);
    }

    public void OnDragBegin(in PointerEvent pointer) => OnDrag(pointer);

    public void OnDrag(in PointerEvent pointer)
    {
        if (!HasFocus)
            return;
        RestartBlinking();
        caret = IndexAt(pointer);
    }

    public void OnDragEnd(in PointerEvent pointer) { }

    protected override void OnCreate()
    {
        var viewport = new SceneObject("Text", Object) { Layer = Object.Layer };
        viewport.Add<RectTransform>().Fill(Margin, 0, Margin);
        viewport.Add<ClipRect>();
        selection = Create<TextSelection>("Selection");
        placeholder = Create<TextMesh>("Placeholder");
        shownText = Create<TextMesh>("Line");
        selection.Text = shownText;

        T Create<T>(string name) where T : Graphic, new()
        {
            var created = new SceneObject(name, viewport) { Layer = Object.Layer }.Add<T>();
            created.RectTransform.Fill();
            return created;
        }
    }

    protected internal override void Update()
    {
        base.Update();
        if (isWaitingForFocus)
        {
            // Some players start typing before the panel has opened completely.
            earlyInput += World.Input.ConsumeTypedText();
            TakeFocus();
        }
        if (!HasFocus)
            return;
        if (AcceptsKeys)
            HandleKeys(World.Input);
        else
            Unfocus();
    }

    protected internal override void LateUpdate()
    {
        shownText.Format = Format;
        shownText.Color = TextColor;
        if (!IsSecret)
            shownText.Text = text;
        else if (shownText.Text.Length != text.Length)
            shownText.Text = new string('•', text.Length);
        placeholder.Format = Format with { Overflow = TextOverflow.Ellipsis };
        placeholder.Color = PlaceholderColor;
        placeholder.Text = text.Length == 0 ? Placeholder : "";
        selection.Color = SelectionColor;
        selection.CaretColor = TextColor;
        (selection.From, selection.To) = HasFocus ? (anchor, caret) : (0, 0);
        selection.ShowsCaret = HasFocus && (Time.RealNow - lastActivity) % (2 * BlinkSeconds) < BlinkSeconds;
        KeepCaretInView();
    }

    void TakeFocus()
    {
        if (!CanInteract)
            return;
        isWaitingForFocus = false;
        World.Pointer.Focus(this);
        if (earlyInput.Length > 0)
            Insert(earlyInput);
    }

    void HandleKeys(Input input)
    {
        if (IsShortcut(input))
            HandleShortcut(input);
        else
            InsertTyped(input);

        var extendsSelection = input.IsShiftHeld;
        var byWord = input.IsShortcutModifierHeld;
        // Without Shift, an arrow key first moves the caret to the end of the selection.
        var leavesSelection = !extendsSelection && anchor != caret;
        if (input.WasTyped(Key.Left))
            MoveCaret(leavesSelection ? Math.Min(anchor, caret) : IndexBefore(caret, byWord), extendsSelection);
        if (input.WasTyped(Key.Right))
            MoveCaret(leavesSelection ? Math.Max(anchor, caret) : IndexAfter(caret, byWord), extendsSelection);
        if (input.WasTyped(Key.Home) || input.WasTyped(Key.Up))
            MoveCaret(0, extendsSelection);
        if (input.WasTyped(Key.End) || input.WasTyped(Key.Down))
            MoveCaret(text.Length, extendsSelection);
        if (input.WasTyped(Key.Backspace))
            Delete(IndexBefore(caret, byWord));
        if (input.WasTyped(Key.Delete))
            Delete(IndexAfter(caret, byWord));
        if (input.WasTyped(Key.Tab))
            FocusNext(input.IsShiftHeld);
        else if (input.WasPressed(Key.Enter) || input.WasPressed(Key.KeypadEnter))
            OnSubmitted?.Invoke(text);
        else if (input.WasPressed(Key.Escape))
        {
            Unfocus();
            if (CapturesKeys)
                input.ConsumePress(Key.Escape);
        }
    }

    /// <summary>
    /// On some keyboards, Control and Alt together produce characters, so they do not count as a shortcut.
    /// </summary>
    static bool IsShortcut(Input input) => input.IsShortcutModifierHeld && !input.IsHeld(Key.RightAlt);

    void InsertTyped(Input input)
    {
        if (!IsShortcut(input) && input.TypedCharacters.Count > 0)
            Insert(input.ConsumeTypedText());
    }

    /// <summary>Moves the focus to the next or the previous field. The first field follows the last one.</summary>
    void FocusNext(bool backwards)
    {
        var fields = World.FindAll<TextField>().Where(static field => field.AcceptsKeys).ToList();
        World.Input.ConsumePress(Key.Tab);
        fields[(fields.IndexOf(this) + (backwards ? fields.Count - 1 : 1)) % fields.Count].Focus();
    }

    void HandleShortcut(Input input)
    {
        if (input.WasPressed(Key.A))
            SelectAll();
        if ((input.WasPressed(Key.C) || input.WasPressed(Key.X)) && anchor != caret && !IsSecret)
        {
            input.Clipboard.Text = SelectedText;
            if (input.WasPressed(Key.X))
                Insert("");
        }
        if (input.WasTyped(Key.V))
            Insert(input.Clipboard.Text);
    }

    void Insert(string added)
    {
        // Line breaks in copied text are replaced, because the field has only one line.
        added = string.Concat(added.ReplaceLineEndings(" ").Where(character => !char.IsControl(character)));
        Replace(Math.Min(anchor, caret), Math.Max(anchor, caret), added);
    }

    void Delete(int to)
    {
        if (anchor != caret)
            to = anchor;
        Replace(Math.Min(caret, to), Math.Max(caret, to), "");
    }

    void Replace(int from, int to, string added)
    {
        RestartBlinking();
        var remaining = text.Remove(from, to - from);
        var fitting = CharacterLimit > 0 ? FitToLimit(remaining, from, added) : added;
        if (fitting != added)
            OnOverflow?.Invoke();
        var changed = remaining.Insert(from, fitting);
        anchor = caret = from + fitting.Length;
        if (changed == text)
            return;
        text = changed;
        OnChanged?.Invoke(text);
    }

    /// <summary>Returns the longest part of the new text that the limit allows.</summary>
    string FitToLimit(string remaining, int index, string added)
    {
        while (added.Length > 0 && new StringInfo(remaining.Insert(index, added)).LengthInTextElements > CharacterLimit)
            added = added[..StringInfo.ParseCombiningCharacters(added)[^1]];
        return added;
    }

    void MoveCaret(int to, bool extendsSelection)
    {
        RestartBlinking();
        caret = to;
        if (!extendsSelection)
            anchor = to;
    }

    /// <summary>
    /// The start of the visible character or the word before an index. A visible character can consist of several code
    /// units.
    /// </summary>
    int IndexBefore(int index, bool wholeWord)
    {
        do
            index = StringInfo.ParseCombiningCharacters(text).LastOrDefault(start => start < index);
        while (wholeWord && index > 0 && !(char.IsWhiteSpace(text[index - 1]) && !char.IsWhiteSpace(text[index])));
        return index;
    }

    int IndexAfter(int index, bool wholeWord)
    {
        do
            index = Math.Min(text.Length,
                index + (index < text.Length ? StringInfo.GetNextTextElementLength(text, index) : 0));
        while (wholeWord && index < text.Length
            && !(char.IsWhiteSpace(text[index - 1]) && !char.IsWhiteSpace(text[index])));
        return index;
    }

    int IndexAt(in PointerEvent pointer)
    {
        var index = shownText.RectTransform.FromScreen(pointer.Position) is { } point
            ? selection.IndexAt(point.X) : text.Length;
        // The caret must not be inside a visible character.
        return index >= text.Length ? text.Length
            : StringInfo.ParseCombiningCharacters(text).Last(start => start <= index);
    }

    void KeepCaretInView()
    {
        var (rect, x) = (shownText.RectTransform.Rect, selection.CaretX(caret));
        var shift = shownText.RectTransform.AnchoredPosition.X;
        var end = selection.CaretX(text.Length);
        // Leaves some space for the caret after the last letter.
        var newShift = Math.Clamp(shift, rect.Min.X - x, Math.Max(rect.Min.X - x, rect.Max.X - 3 - x));
        newShift = HasFocus ? Math.Min(0, Math.Max(newShift, Math.Min(0, rect.Max.X - 3 - end))) : 0;
        if (newShift == shift)
            return;
        shownText.RectTransform.AnchoredPosition = new Vector2(newShift, 0);
        selection.RectTransform.AnchoredPosition = new Vector2(newShift, 0);
    }

    /// <summary>The caret does not blink while the player is typing.</summary>
    void RestartBlinking() => lastActivity = Time.RealNow;
}
