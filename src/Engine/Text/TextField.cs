/*
 * Turns typed text, keys, presses and drags into edits of one string and a selection inside it.
 * Update reads the input while the field has the focus, and LateUpdate copies the result to child
 * graphics for the selection, the placeholder and the line. Edits pass through ReplaceRange, which
 * applies the limit, moves the caret and raises the events; SetTextWithoutEvent bypasses it. A
 * focus request stays pending until the field accepts input, and letters typed meanwhile are kept.
 */
using System.Globalization;
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;

namespace Korvu.Engine.Text;

/// <summary>
/// A single-line text field. Its object also needs a graphic that draws the background and receives clicks.
/// </summary>
public sealed class TextField : Selectable, IDragTarget, IFocusTarget
{
    const double CaretVisibleSeconds = 0.5;

    string text = "", textTypedBeforeFocus = "";
    /// <summary>
    /// The anchor stays where a selection began and the caret moves, so either can be the larger.
    /// Equal values mean that nothing is selected.
    /// </summary>
    int selectionAnchor, caret;
    bool isWaitingForFocus;
    double blinkStart;
    TextMesh textMesh = null!, placeholderMesh = null!;
    TextSelection selection = null!;

    public event Action<string>? OnChanged;

    public event Action<string>? OnSubmitted;

    public event Action<bool>? OnFocusChanged;

    public event Action? OnTruncated;

    /// <summary>
    /// The setter ignores an equal value. Otherwise it applies CharacterLimit, raises OnChanged if
    /// the text changes and puts the caret after the new text.
    /// </summary>
    public string Text
    {
        get => text;
        set
        {
            if (text != value)
                ReplaceRange(0, text.Length, value);
        }
    }

    public string Placeholder { get; set; } = "";

    /// <summary>0 means that there is no limit.</summary>
    public int CharacterLimit { get; set; }

    public bool IsPassword { get; set; }

    /// <summary>While the field has the focus, keys such as Escape do not click buttons.</summary>
    public bool BlocksButtonShortcuts { get; set; }

    public TextFormat Format { get; set; } = new(Font.SemiBold, 36)
    {
        Alignment = TextAlignment.Left, WordWrap = false, IsRichText = false,
    };

    public Color TextColor { get; set; } = Color.Ink;

    public Color PlaceholderColor { get; set; } = Color.Ink.WithAlpha(0.45f);

    public Color SelectionColor { get; set; } = Color.Parse("#3A86E866");

    /// <summary>
    /// Read when OnCreate builds the viewport, so a later change does not move its edges.
    /// </summary>
    public float SideMargin { get; set; } = 20;

    public bool HasFocus => World.Pointer.Focused == this;

    bool AcceptsKeys => AcceptsInput && FocusScope.AllowsKeyboard(Object);

    public string SelectedText => text[Math.Min(selectionAnchor, caret)..Math.Max(selectionAnchor, caret)];

    /// <summary>Takes the focus as soon as the field accepts input.</summary>
    public void Focus()
    {
        (isWaitingForFocus, textTypedBeforeFocus) = (true, "");
        TakeFocusIfPossible();
    }

    public void Unfocus()
    {
        if (HasFocus)
            World.Pointer.Focus(null);
    }

    public void SelectAll() => (selectionAnchor, caret) = (0, text.Length);

    /// <summary>
    /// The length must lie between 0 and the text's length, or the range throws. If the text gets
    /// shorter, OnChanged comes before OnTruncated.
    /// </summary>
    public void TruncateTo(int length)
    {
        Text = text[..length];
        OnTruncated?.Invoke();
    }

    /// <summary>
    /// Skips the character limit as well as the events, and leaves the caret at the end.
    /// </summary>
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
        // Letters that were typed in the frame in which the field loses the focus still belong to the field.
        if (AcceptsKeys)
            InsertTypedText(World.Input);
        OnFocusChanged?.Invoke(false);
    }

    public override void OnPointerPress(in PointerEvent pointer)
    {
        base.OnPointerPress(pointer);
        if (!AcceptsInput)
            return;
        Focus();
        // Gaining the focus selects the whole text, so the pressed position is set afterwards.
        selectionAnchor = caret = IndexAt(pointer);
    }

    public void OnDragBegin(in PointerEvent pointer) => OnDrag(pointer);

    public void OnDrag(in PointerEvent pointer)
    {
        if (!HasFocus)
            return;
        // The anchor stays at the pressed position, so the selection reaches from there to the
        // pointer.
        RestartBlinking();
        caret = IndexAt(pointer);
    }

    public void OnDragEnd(in PointerEvent pointer) { }

    protected override void OnCreate()
    {
        // The viewport stays within the side margins while KeepCaretInView shifts the line and the
        // selection inside it.
        var viewport = new SceneObject("Text", Object) { Layer = Object.Layer };
        viewport.Add<RectTransform>().Fill(left: SideMargin, right: SideMargin);
        viewport.Add<ClipRect>();
        selection = Create<TextSelection>("Selection");
        placeholderMesh = Create<TextMesh>("Placeholder");
        textMesh = Create<TextMesh>("Line");
        selection.TextMesh = textMesh;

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
            // Collects what is typed during the wait, so that it can be inserted once the focus
            // arrives.
            textTypedBeforeFocus += World.Input.ConsumeTypedText();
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
        // One bullet for each char value keeps selection indices equal in the real and the masked
        // text.
        if (!IsPassword)
            textMesh.Text = text;
        else if (textMesh.Text.Length != text.Length)
            textMesh.Text = new string('•', text.Length);
        placeholderMesh.Format = Format with { Overflow = TextOverflow.Ellipsis };
        placeholderMesh.Color = PlaceholderColor;
        placeholderMesh.Text = text.Length == 0 ? Placeholder : "";
        selection.Color = SelectionColor;
        selection.CaretColor = TextColor;
        (selection.AnchorIndex, selection.CaretIndex) = HasFocus ? (selectionAnchor, caret) : (0, 0);
        // The caret shows for the first half of each second: 1.2 seconds after the start, the
        // remainder 0.2 is below 0.5, but after 1.7 seconds 0.7 is not.
        selection.ShowsCaret = HasFocus
            && (Time.UnscaledNow - blinkStart) % (2 * CaretVisibleSeconds) < CaretVisibleSeconds;
        KeepCaretInView();
    }

    void TakeFocusIfPossible()
    {
        if (!AcceptsInput)
            return;
        isWaitingForFocus = false;
        World.Pointer.Focus(this);
        if (textTypedBeforeFocus.Length > 0)
            ReplaceSelection(textTypedBeforeFocus);
    }

    void HandleKeys(Input input)
    {
        if (IsShortcut(input))
            HandleShortcut(input);
        else
            InsertTypedText(input);

        var extendsSelection = input.IsShiftHeld;
        var byWord = input.IsShortcutModifierHeld;
        // Without Shift, an arrow key first collapses a selection to its edge: with 2 to 5
        // selected, Left goes to 2 and Right to 5.
        var collapsesSelection = !extendsSelection && selectionAnchor != caret;
        if (input.WasPressedOrRepeated(Key.Left))
            MoveCaret(collapsesSelection ? Math.Min(selectionAnchor, caret) : PreviousCaretIndex(caret, byWord),
                extendsSelection);
        if (input.WasPressedOrRepeated(Key.Right))
            MoveCaret(collapsesSelection ? Math.Max(selectionAnchor, caret) : NextCaretIndex(caret, byWord),
                extendsSelection);
        if (input.WasPressedOrRepeated(Key.Home) || input.WasPressedOrRepeated(Key.Up))
            MoveCaret(0, extendsSelection);
        if (input.WasPressedOrRepeated(Key.End) || input.WasPressedOrRepeated(Key.Down))
            MoveCaret(text.Length, extendsSelection);
        if (input.WasPressedOrRepeated(Key.Backspace))
            DeleteSelectionOrUpTo(PreviousCaretIndex(caret, byWord));
        if (input.WasPressedOrRepeated(Key.Delete))
            DeleteSelectionOrUpTo(NextCaretIndex(caret, byWord));
        if (input.WasPressedOrRepeated(Key.Tab))
            MoveFocus(backwards: input.IsShiftHeld);
        else if (input.WasPressed(Key.Enter) || input.WasPressed(Key.KeypadEnter))
            OnSubmitted?.Invoke(text);
        else if (input.WasPressed(Key.Escape))
        {
            Unfocus();
            if (BlocksButtonShortcuts)
                input.ConsumePress(Key.Escape);
        }
    }

    // On some keyboards, the right Alt key types characters such as @, but is also reported as Control.
    static bool IsShortcut(Input input) => input.IsShortcutModifierHeld && !input.IsHeld(Key.RightAlt);

    void InsertTypedText(Input input)
    {
        if (!IsShortcut(input) && input.TypedCharacters.Count > 0)
            ReplaceSelection(input.ConsumeTypedText());
    }

    void MoveFocus(bool backwards)
    {
        var fields = World.FindAll<TextField>().Where(static field => field.AcceptsKeys).ToList();
        // Consumed before the focus moves, so that the next field does not act on the same Tab.
        World.Input.ConsumePress(Key.Tab);
        // Wraps at both ends: among three fields, going back from index 0 gives (0 + 2) % 3 = 2.
        fields[(fields.IndexOf(this) + (backwards ? fields.Count - 1 : 1)) % fields.Count].Focus();
    }

    void HandleShortcut(Input input)
    {
        if (input.WasPressed(Key.A))
            SelectAll();
        // A password is neither copied nor cut, because the clipboard would reveal it.
        if ((input.WasPressed(Key.C) || input.WasPressed(Key.X)) && selectionAnchor != caret && !IsPassword)
        {
            input.Clipboard.Text = SelectedText;
            if (input.WasPressed(Key.X))
                ReplaceSelection("");
        }
        if (input.WasPressedOrRepeated(Key.V))
            ReplaceSelection(input.Clipboard.Text);
    }

    void ReplaceSelection(string insertion)
    {
        // Keeps the text on one line: a pasted "a\r\nb" becomes "a b", and tabs and other control
        // characters are dropped.
        insertion = string.Concat(insertion.ReplaceLineEndings(" ").Where(character => !char.IsControl(character)));
        ReplaceRange(Math.Min(selectionAnchor, caret), Math.Max(selectionAnchor, caret), insertion);
    }

    void DeleteSelectionOrUpTo(int index)
    {
        // With a selection, its other end replaces the target index. Otherwise, Backspace at 0 or
        // Delete at the end gives an empty range, which changes nothing.
        if (selectionAnchor != caret)
            index = selectionAnchor;
        ReplaceRange(Math.Min(caret, index), Math.Max(caret, index), "");
    }

    /// <summary>
    /// Replaces the characters from start up to, but not including, end. The limit cuts the
    /// insertion and not the remaining text: with a limit of 5, inserting "xyz" after "abcd" gives
    /// "abcdx".
    /// </summary>
    void ReplaceRange(int start, int end, string insertion)
    {
        RestartBlinking();
        var remainingText = text.Remove(start, end - start);
        var fittingPart = CharacterLimit > 0 ? CutToLimit(remainingText, start, insertion) : insertion;
        // Raised before the text changes, so a handler still reads the old text.
        if (fittingPart != insertion)
            OnTruncated?.Invoke();
        var newText = remainingText.Insert(start, fittingPart);
        selectionAnchor = caret = start + fittingPart.Length;
        if (newText == text)
            return;
        text = newText;
        OnChanged?.Invoke(text);
    }

    /// <summary>
    /// Drops text elements from the insertion's end until the joined text fits. The joined text is
    /// counted because a combining mark at the edge merges with its neighbour. If the remaining
    /// text alone exceeds the limit, nothing is inserted.
    /// </summary>
    string CutToLimit(string remainingText, int index, string insertion)
    {
        while (insertion.Length > 0
            && new StringInfo(remainingText.Insert(index, insertion)).LengthInTextElements > CharacterLimit)
            insertion = insertion[..StringInfo.ParseCombiningCharacters(insertion)[^1]];
        return insertion;
    }

    void MoveCaret(int index, bool extendsSelection)
    {
        RestartBlinking();
        caret = index;
        if (!extendsSelection)
            selectionAnchor = index;
    }

    /// <summary>
    /// Goes back by whole text elements, to 0 at the least. By word, it stops where a space
    /// precedes a non-space: in "ab cd", from 5 over 4 to 3.
    /// </summary>
    int PreviousCaretIndex(int index, bool byWord)
    {
        do
            index = StringInfo.ParseCombiningCharacters(text).LastOrDefault(start => start < index);
        while (byWord && index > 0 && !(char.IsWhiteSpace(text[index - 1]) && !char.IsWhiteSpace(text[index])));
        return index;
    }

    /// <summary>
    /// Goes forward by whole text elements, to the text's length at most. By word, it stops at the
    /// start of the next word: in "ab cd", from 0 to 3.
    /// </summary>
    int NextCaretIndex(int index, bool byWord)
    {
        do
            index = Math.Min(text.Length,
                index + (index < text.Length ? StringInfo.GetNextTextElementLength(text, index) : 0));
        while (byWord && index < text.Length
            && !(char.IsWhiteSpace(text[index - 1]) && !char.IsWhiteSpace(text[index])));
        return index;
    }

    int IndexAt(in PointerEvent pointer)
    {
        var index = textMesh.RectTransform.ScreenToLocal(pointer.Position) is { } point
            ? selection.CaretIndexAt(point.X) : text.Length;
        // An emoji can consist of several char values, and the caret must not stand between them.
        return index >= text.Length ? text.Length
            : StringInfo.ParseCombiningCharacters(text).Last(start => start <= index);
    }

    void KeepCaretInView()
    {
        var rect = textMesh.RectTransform.Rect;
        var (visibleLeftX, visibleRightX) = (rect.Min.X, rect.Max.X - TextSelection.CaretWidth);
        var (caretX, textEndX) = (selection.CaretX(caret), selection.CaretX(text.Length));
        var textOffsetX = textMesh.RectTransform.AnchoredPosition.X;
        // Clamps the offset so that the caret lies between the visible edges: with edges 0 and 198
        // and a caret at 250, an offset of 0 becomes -52. The inner Max keeps the bounds in order
        // in a very narrow field, because Clamp throws if the lower one is larger.
        var newTextOffsetX = Math.Clamp(
            textOffsetX, visibleLeftX - caretX, Math.Max(visibleLeftX - caretX, visibleRightX - caretX));
        // Pulls a shortened text to the right so that no gap stays after its end, but not beyond
        // offset 0. Without the focus, the line returns to 0.
        newTextOffsetX = HasFocus ? Math.Min(0, Math.Max(newTextOffsetX, Math.Min(0, visibleRightX - textEndX))) : 0;
        if (newTextOffsetX == textOffsetX)
            return;
        textMesh.RectTransform.AnchoredPosition = new Vector2(newTextOffsetX, 0);
        selection.RectTransform.AnchoredPosition = new Vector2(newTextOffsetX, 0);
    }

    void RestartBlinking() => blinkStart = Time.UnscaledNow;
}
