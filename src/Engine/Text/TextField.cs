using System.Globalization;
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;

namespace Korvu.Engine.Text;

/// <summary>
/// A single-line text field. Its object also needs a graphic that draws the background and receives clicks.
/// </summary>
public sealed class TextField : Selectable, IDragTarget, IFocusTarget
{
    const double BlinkSeconds = 0.5;

    string text = "", earlyInput = "";
    int selectionAnchor, caret;
    bool isWaitingForFocus;
    double blinkStart;
    TextMesh textMesh = null!, placeholderMesh = null!;
    TextSelection selection = null!;

    /// <summary>Raised when the player changes the text or <see cref="Text"/> is set.</summary>
    public event Action<string>? OnChanged;

    /// <summary>Raised when the player presses Enter.</summary>
    public event Action<string>? OnSubmitted;

    public event Action<bool>? OnFocusChanged;

    /// <summary>Raised when a part of the input is cut off because the text would be too long.</summary>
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

    /// <summary>Whether the focused field prevents keys such as Escape from triggering buttons.</summary>
    public bool CapturesKeys { get; set; }

    public TextFormat Format { get; set; } = new(Font.SemiBold, 36)
    {
        Alignment = TextAlignment.Left, WordWrap = false, IsRichText = false,
    };

    public Color TextColor { get; set; } = Color.Ink;

    public Color PlaceholderColor { get; set; } = Color.Ink.WithAlpha(0.45f);

    public Color SelectionColor { get; set; } = Color.Parse("#3A86E866");

    /// <summary>The space on the left and on the right of the text.</summary>
    public float Margin { get; set; } = 20;

    public bool HasFocus => World.Pointer.Focused == this;

    bool AcceptsKeys => AcceptsInput && FocusScope.AllowsKeyboard(Object);

    public string SelectedText => text[Math.Min(selectionAnchor, caret)..Math.Max(selectionAnchor, caret)];

    /// <summary>
    /// Requests the keyboard focus. If the panel around the field is still opening, the field receives the focus
    /// afterwards.
    /// </summary>
    public void Focus()
    {
        (isWaitingForFocus, earlyInput) = (true, "");
        TakeFocusIfPossible();
    }

    public void Unfocus()
    {
        if (HasFocus)
            World.Pointer.Focus(null);
    }

    public void SelectAll() => (selectionAnchor, caret) = (0, text.Length);

    /// <summary>Cuts the text off at this length and raises <see cref="OnOverflow"/>.</summary>
    public void Shorten(int length)
    {
        Text = text[..length];
        OnOverflow?.Invoke();
    }

    /// <summary>Changes the text without raising events.</summary>
    public void SetTextWithoutEvent(string value) =>
        (text, selectionAnchor, caret) = (value, value.Length, value.Length);

    void IFocusTarget.OnFocusGained()
    {
        RestartBlinking();
        SelectAll();
        OnFocusChanged?.Invoke(true);
    }

    void IFocusTarget.OnFocusLost()
    {
        // The player may have typed more letters in the frame in which another object gets the focus.
        if (AcceptsKeys)
            InsertTyped(World.Input);
        OnFocusChanged?.Invoke(false);
    }

    public override void OnPointerPress(in PointerEvent pointer)
    {
        base.OnPointerPress(pointer);
        if (!AcceptsInput)
            return;
        Focus();
        selectionAnchor = caret = IndexAt(pointer);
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
        placeholderMesh = Create<TextMesh>("Placeholder");
        textMesh = Create<TextMesh>("Line");
        selection.Text = textMesh;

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
            TakeFocusIfPossible();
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
        textMesh.Format = Format;
        textMesh.Color = TextColor;
        if (!IsSecret)
            textMesh.Text = text;
        else if (textMesh.Text.Length != text.Length)
            textMesh.Text = new string('•', text.Length);
        placeholderMesh.Format = Format with { Overflow = TextOverflow.Ellipsis };
        placeholderMesh.Color = PlaceholderColor;
        placeholderMesh.Text = text.Length == 0 ? Placeholder : "";
        selection.Color = SelectionColor;
        selection.CaretColor = TextColor;
        (selection.From, selection.To) = HasFocus ? (selectionAnchor, caret) : (0, 0);
        selection.ShowsCaret = HasFocus && (Time.RealNow - blinkStart) % (2 * BlinkSeconds) < BlinkSeconds;
        KeepCaretInView();
    }

    void TakeFocusIfPossible()
    {
        if (!AcceptsInput)
            return;
        isWaitingForFocus = false;
        World.Pointer.Focus(this);
        if (earlyInput.Length > 0)
            ReplaceSelection(earlyInput);
    }

    void HandleKeys(Input input)
    {
        if (IsShortcut(input))
            HandleShortcut(input);
        else
            InsertTyped(input);

        var extendsSelection = input.IsShiftHeld;
        var byWord = input.IsShortcutModifierHeld;
        // Without Shift, the left and right arrows first move the caret to the left or right end of the selection.
        var leavesSelection = !extendsSelection && selectionAnchor != caret;
        if (input.WasTyped(Key.Left))
            MoveCaret(leavesSelection ? Math.Min(selectionAnchor, caret) : IndexBefore(caret, byWord),
                extendsSelection);
        if (input.WasTyped(Key.Right))
            MoveCaret(leavesSelection ? Math.Max(selectionAnchor, caret) : IndexAfter(caret, byWord),
                extendsSelection);
        if (input.WasTyped(Key.Home) || input.WasTyped(Key.Up))
            MoveCaret(0, extendsSelection);
        if (input.WasTyped(Key.End) || input.WasTyped(Key.Down))
            MoveCaret(text.Length, extendsSelection);
        if (input.WasTyped(Key.Backspace))
            DeleteSelectionOrUpTo(IndexBefore(caret, byWord));
        if (input.WasTyped(Key.Delete))
            DeleteSelectionOrUpTo(IndexAfter(caret, byWord));
        if (input.WasTyped(Key.Tab))
            MoveFocus(backwards: input.IsShiftHeld);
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
    /// On some keyboards, the right Alt key counts as Control as well. It types characters such as @, so it is no
    /// shortcut.
    /// </summary>
    static bool IsShortcut(Input input) => input.IsShortcutModifierHeld && !input.IsHeld(Key.RightAlt);

    void InsertTyped(Input input)
    {
        if (!IsShortcut(input) && input.TypedCharacters.Count > 0)
            ReplaceSelection(input.ConsumeTypedText());
    }

    /// <summary>Moves the focus to the next or the previous field. The first field follows the last one.</summary>
    void MoveFocus(bool backwards)
    {
        var fields = World.FindAll<TextField>().Where(static field => field.AcceptsKeys).ToList();
        World.Input.ConsumePress(Key.Tab);
        fields[(fields.IndexOf(this) + (backwards ? fields.Count - 1 : 1)) % fields.Count].Focus();
    }

    void HandleShortcut(Input input)
    {
        if (input.WasPressed(Key.A))
            SelectAll();
        if ((input.WasPressed(Key.C) || input.WasPressed(Key.X)) && selectionAnchor != caret && !IsSecret)
        {
            input.Clipboard.Text = SelectedText;
            if (input.WasPressed(Key.X))
                ReplaceSelection("");
        }
        if (input.WasTyped(Key.V))
            ReplaceSelection(input.Clipboard.Text);
    }

    void ReplaceSelection(string added)
    {
        // Line breaks in copied text are replaced, because the field has only one line.
        added = string.Concat(added.ReplaceLineEndings(" ").Where(character => !char.IsControl(character)));
        Replace(Math.Min(selectionAnchor, caret), Math.Max(selectionAnchor, caret), added);
    }

    void DeleteSelectionOrUpTo(int index)
    {
        if (selectionAnchor != caret)
            index = selectionAnchor;
        Replace(Math.Min(caret, index), Math.Max(caret, index), "");
    }

    void Replace(int from, int to, string added)
    {
        RestartBlinking();
        var remaining = text.Remove(from, to - from);
        var fittingPart = CharacterLimit > 0 ? FitToLimit(remaining, from, added) : added;
        if (fittingPart != added)
            OnOverflow?.Invoke();
        var newText = remaining.Insert(from, fittingPart);
        selectionAnchor = caret = from + fittingPart.Length;
        if (newText == text)
            return;
        text = newText;
        OnChanged?.Invoke(text);
    }

    /// <summary>Returns as much of the added text as the limit allows.</summary>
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
            selectionAnchor = to;
    }

    /// <summary>
    /// The start of the visible character or word before an index. A visible character can consist of several
    /// <c>char</c> values.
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
        var index = textMesh.RectTransform.ScreenToLocal(pointer.Position) is { } point
            ? selection.CaretIndexAt(point.X) : text.Length;
        // The caret must not be inside a visible character.
        return index >= text.Length ? text.Length
            : StringInfo.ParseCombiningCharacters(text).Last(start => start <= index);
    }

    void KeepCaretInView()
    {
        var rect = textMesh.RectTransform.Rect;
        var (minX, maxX) = (rect.Min.X, rect.Max.X - TextSelection.CaretWidth);
        var (caretX, textEndX) = (selection.CaretX(caret), selection.CaretX(text.Length));
        var shift = textMesh.RectTransform.AnchoredPosition.X;
        var newShift = Math.Clamp(shift, minX - caretX, Math.Max(minX - caretX, maxX - caretX));
        newShift = HasFocus ? Math.Min(0, Math.Max(newShift, Math.Min(0, maxX - textEndX))) : 0;
        if (newShift == shift)
            return;
        textMesh.RectTransform.AnchoredPosition = new Vector2(newShift, 0);
        selection.RectTransform.AnchoredPosition = new Vector2(newShift, 0);
    }

    /// <summary>Makes the caret visible, so that it does not blink while the player is typing.</summary>
    void RestartBlinking() => blinkStart = Time.RealNow;
}
