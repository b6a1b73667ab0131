/*
 * Checks layout, buttons, scrolling and text editing on a canvas without opening a window. Each
 * test builds its widgets with the Add helpers, feeds simulated input into world.Input, and runs
 * frames by hand, because input and layout take effect when the world runs a frame. MovePointer,
 * Click, Type and Press combine both steps and let 0.1 seconds pass per frame, which matters
 * wherever a double click or a scrolling list depends on time. Expected positions count from the
 * lower left corner of the screen.
 */
using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Engine.Scenes;
using Korvu.Engine.Text;

namespace Korvu.Engine.Tests;

/// <summary>
/// The screen measures 1280 x 720 pixels. Without a scaler, the canvas has one unit per pixel.
/// </summary>
public sealed class CanvasTests : IDisposable
{
    /// <summary>
    /// The expected heights are sums of LineHeight, which holds only for texts of size FontSize;
    /// change both together.
    /// </summary>
    const int FontSize = 40, LineHeight = 48;

    /// <summary>
    /// Has to stay above the canvas: initialisers run in the order of the text, and the scene
    /// object is created without being handed a world.
    /// </summary>
    readonly World world = new();
    readonly Canvas canvas = new SceneObject("canvas").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);

    public void Dispose() => world.Dispose();

    [Fact]
    public void Rectangles_follow_their_anchors_when_the_screen_is_resized()
    {
        // Whatever the size of the screen, the canvas is now 1080 units high.
        canvas.Object.Add<CanvasScaler>(scaler => scaler.MatchWidthOrHeight = 1);
        var cornerBox = AddBox(canvas.Object)
            .Place(anchor: Vector2.One, position: new(-10, -20), size: new(200, 100));
        // The margins that are not given are 0, so the box is 50 narrower and 30 lower than the
        // canvas: 2290 x 1050 after the resize.
        var outerBox = AddBox(canvas.Object).Fill(left: 50, top: 30);
        // Reaches from the middle to the right edge of its parent, so it is half as wide: 2290 / 2
        // = 1145.
        var innerBox = AddBox(outerBox.Object).SetAnchorsAndMargins(min: new(0.5f, 0), max: Vector2.One);
        world.RunFrame(0.1f);
        Assert.Equal(new(1920, 1080), canvas.RectTransform.Size);

        // At a height of 1080 pixels, one canvas unit is one pixel, so the positions below can be
        // read in either.
        world.Screen.Resize(2340, 1080);
        world.RunFrame(0.1f);
        Assert.Equal(new(2340, 1080), canvas.RectTransform.Size);
        // The position is that of the pivot, which Place puts at the anchor by default: 2340 - 10
        // and 1080 - 20.
        Assert.Equal(new Vector3(2330, 1060, 0), cornerBox.Object.Position);
        Assert.Equal(new(2290, 1050), outerBox.Size);
        Assert.Equal(new(1145, 1050), innerBox.Size);
    }

    [Fact]
    public void A_rectangle_keeps_the_position_that_was_set_on_its_object()
    {
        var box = AddBox(canvas.Object).Place(anchor: new(0.5f), position: new(0, 0), size: new(100, 100));
        // The offset of 30 has to end up in AnchoredPosition, or the next layout would put the box
        // back in the centre.
        box.Object.LocalPosition += new Vector3(30, 0, 0);
        Assert.Equal(new(30, 0), box.AnchoredPosition);
        world.Screen.Resize(640, 360);
        world.RunFrame(0.1f);
        // The centre of the smaller screen is (320, 180), and the offset of 30 is kept.
        Assert.Equal(new Vector3(350, 180, 0), box.Object.Position);

        // A move made while the object is inactive must survive its activation as well.
        box.Object.SetActive(false);
        box.Object.Position += new Vector3(0, 20, 0);
        box.Object.SetActive(true);
        Assert.Equal(new Vector3(350, 200, 0), box.Object.Position);
        box.Object.Position -= new Vector3(0, 20, 0);

        var newParent = AddBox(canvas.Object).Place(anchor: default, position: new(100, 100), size: new(50, 50));
        box.Object.SetParent(newParent.Object);
        // The new parent covers 100 to 150 on both axes, so its centre is (125, 125). To stay at
        // (350, 180), the box needs the offset (225, 55).
        Assert.Equal(new(225, 55), box.AnchoredPosition);
        world.RunFrame(0.1f);
        Assert.Equal(new Vector3(350, 180, 0), box.Object.Position);
    }

    [Fact]
    public void A_button_blocks_clicks_on_the_button_behind_it_even_while_disabled()
    {
        // The buttons are 100 wide, so they span x from 550 to 650 and from 590 to 690. A click at
        // 640 hits both, and the one added later lies in front.
        var (backButton, frontButton) = (AddButton(new(600, 300)), AddButton(new(640, 300)));
        var (backClickCount, frontClickCount) = (0, 0);
        backButton.OnClick += () => backClickCount++;
        frontButton.OnClick += () => frontClickCount++;

        Click(new(640, 300));
        Assert.Equal((0, 1), (backClickCount, frontClickCount));
        // Disables the button through its group. It must still catch the click, so neither counter
        // changes.
        frontButton.Object.Add<CanvasGroup>().IsInteractable = false;
        Click(new(640, 300));
        Assert.Equal((0, 1), (backClickCount, frontClickCount));
        Assert.Equal(SelectableState.Disabled, frontButton.State);
    }

    [Fact]
    public void The_second_click_of_a_double_click_does_not_reach_another_button()
    {
        var (backButton, frontButton) = (AddButton(new(600, 300)), AddButton(new(640, 300)));
        var frontGroup = frontButton.Object.Add<CanvasGroup>();
        var backClickCount = 0;
        backButton.OnClick += () => backClickCount++;

        Click(new(640, 300));
        // Lets the pointer pass through the front button, as if it had vanished after the first
        // click. The back button now lies under the pointer, yet the click that follows so quickly
        // must not count for it.
        frontGroup.BlocksRaycasts = false;
        Click(new(640, 300));
        Assert.Equal(0, backClickCount);
        // After this pause, the next click is no longer part of the double click and reaches the
        // back button.
        world.RunFrame(0.3f);
        Click(new(640, 300));
        Assert.Equal(1, backClickCount);
    }

    [Fact]
    public void A_button_still_works_after_a_listener_has_failed()
    {
        var clickCount = 0;
        var button = AddButton(new(640, 300));
        button.OnClick += () => clickCount++;
        // Added after the counting listener, so the count has already gone up when this one
        // throws. The exception must not leave RunFrame, where it would end the test.
        button.OnClick += () => throw new InvalidOperationException();

        Click(new(640, 300));
        Click(new(640, 300));
        Assert.Equal(2, clickCount);
    }

    [Fact]
    public void A_click_does_not_count_if_the_pointer_leaves_the_button_before_the_release()
    {
        var clickCount = 0;
        var button = AddButton(new(600, 300));
        button.OnClick += () => clickCount++;

        MovePointer(new(600, 300), isPressed: true);
        Assert.Equal(SelectableState.Pressed, button.State);
        // The button covers y from 270 to 330, so the pointer is outside for a whole frame while
        // still pressed. That frame is what cancels the click.
        MovePointer(new(600, 500), isPressed: true);
        MovePointer(new(600, 500), isPressed: false);
        Assert.Equal(0, clickCount);
    }

    [Fact]
    public void A_click_counts_if_the_pointer_leaves_the_button_in_the_frame_of_the_release()
    {
        var clickCount = 0;
        AddButton(new(600, 300)).OnClick += () => clickCount++;

        MovePointer(new(600, 300), isPressed: true);
        // Unlike in the test above, no frame sees the pointer outside while it is pressed. A quick
        // movement during the release is forgiven.
        MovePointer(new(600, 500), isPressed: false);
        Assert.Equal(1, clickCount);
    }

    [Fact]
    public void A_button_can_count_a_double_click_as_one_click()
    {
        var clickCount = 0;
        var button = AddButton(new(640, 300));
        button.DoubleClickCountsOnce = true;
        button.OnClick += () => clickCount++;

        Click(new(640, 300));
        Click(new(640, 300));
        Assert.Equal(1, clickCount);
        // Lets 0.4 seconds pass, so that the next click starts anew and is not taken for part of
        // the double click.
        for (var i = 0; i < 4; i++)
            world.RunFrame(0.1f);
        Click(new(640, 300));
        Assert.Equal(2, clickCount);
    }

    [Fact]
    public void Dragging_a_list_by_a_button_scrolls_it_even_after_the_release_and_does_not_click()
    {
        var (view, content, button) = AddListWithButton();
        var clickCount = 0;
        button.OnClick += () => clickCount++;

        // Starts on the button, which covers y from 260 to 560 before any scrolling, and stays on
        // it. Only the drag can therefore keep the release from counting as a click.
        MovePointer(new(640, 400), isPressed: true);
        MovePointer(new(640, 450), isPressed: true);
        MovePointer(new(640, 500), isPressed: true);
        Assert.True(view.IsDragging);
        // The first movement only starts the drag, and the second one scrolls.
        Assert.Equal(50, content.AnchoredPosition.Y, 0.5);
        MovePointer(new(640, 500), isPressed: false);
        Assert.Equal(0, clickCount);
        // Ten seconds are enough for the list to run on and settle. It must move past the 50 units
        // of the drag but not beyond its end at 600.
        for (var i = 0; i < 100; i++)
            world.RunFrame(0.1f);
        Assert.InRange(content.AnchoredPosition.Y, 51, 600);
    }

    [Fact]
    public void A_list_can_jump_to_its_end()
    {
        var (view, content, _) = AddListWithButton();
        view.ScrolledFraction = new(0, 1);
        // The content is 1000 high and the visible part 400, so it can scroll by 600 units.
        // Scrolling down moves the content up, which makes y larger.
        Assert.Equal(600, content.AnchoredPosition.Y, 0.5);
    }

    [Fact]
    public void A_button_outside_the_visible_part_of_its_list_cannot_be_clicked()
    {
        var (view, _, button) = AddListWithButton();
        var clickCount = 0;
        button.OnClick += () => clickCount++;

        // Moves the content up by 300. The button then covers y from 560 to 860, just above the
        // visible part, which ends at 560. The click at 640 hits its rectangle, but the ClipRect
        // has to keep it away.
        view.ScrolledFraction = new(0, 0.5f);
        Click(new(640, 640));
        Assert.Equal(0, clickCount);
    }

    [Fact]
    public void A_column_grows_with_its_texts_and_its_visible_children()
    {
        const int spacing = 10;
        // The height of 10 is only a start, as the stack replaces it; the width of 300 has to
        // stay.
        var column = AddBox(canvas.Object).Place(anchor: new(0.5f, 1), position: default, size: new(300, 10));
        column.Object.Add<StackLayout>(stack =>
            (stack.Spacing, stack.StretchesChildren, stack.ResizesToContent) = (new(spacing), true, true));
        var text = new SceneObject("text", column.Object)
            .Add<TextMesh>(text => (text.Text, text.FontSize) = ("one", FontSize));
        text.Object.Add<ContentFitter>();
        var box = AddBox(column.Object).Place(anchor: new(0.5f), position: default, size: new(50, 50));
        world.RunFrame(0.1f);
        world.RunFrame(0);
        // One line, one gap and the box: 48 + 10 + 50 = 108.
        Assert.Equal(new(300, LineHeight + spacing + 50), column.Size);

        text.Text = "one\ntwo";
        world.RunFrame(0);
        Assert.Equal(new(300, 2 * LineHeight + spacing + 50), column.Size);
        // A hidden child gives up its height and also the gap before it, so only the 96 units of
        // the two lines remain.
        box.Object.SetActive(false);
        world.RunFrame(0);
        Assert.Equal(new(300, 2 * LineHeight), column.Size);
        AddBox(column.Object).Place(anchor: new(0.5f), position: default, size: new(50, 30));
        world.RunFrame(0);
        Assert.Equal(new(300, 2 * LineHeight + spacing + 30), column.Size);
    }

    [Fact]
    public void A_text_area_grows_with_its_text_up_to_a_maximum_width()
    {
        var text = new SceneObject("text", canvas.Object)
            .Add<TextMesh>(text => (text.Text, text.FontSize) = ("Hi", FontSize));
        // ExtraSize is added around the text. The long text wraps into three lines within the
        // maximum width, and its height becomes 3 * 48 + 10 = 154.
        text.Object.Add<ContentFitter>(fitter => (fitter.FitsWidth, fitter.MaxWidth, fitter.ExtraSize) =
            (true, 300, new(20, 10)));
        world.RunFrame(0);
        Assert.InRange(text.RectTransform.Size.X, 40, 100);
        text.Text = "Hi there, who let all these dogs out?";
        world.RunFrame(0);
        Assert.InRange(text.RectTransform.Size.X, 200, 300);
        Assert.Equal(3 * LineHeight + 10, text.RectTransform.Size.Y, 0.1);
        Assert.Equal(3, text.Layout.LineCount);
    }

    [Fact]
    public void A_text_field_supports_the_usual_keys_for_editing()
    {
        var field = AddTextField();
        var (submittedText, changeCount) = ("", 0);
        field.OnSubmitted += text => submittedText = text;
        field.OnChanged += _ => changeCount++;
        field.Focus();

        Type("Hund नमस्ते");
        Assert.Equal("Hund नमस्ते", field.Text);
        // A letter and its vowel mark are deleted together.
        Press(Key.Backspace);
        Assert.Equal("Hund नमस्", field.Text);
        // Jumps to the start of the last word, so "& " goes in front of it.
        Press(Key.LeftControl, Key.Left);
        Type("& ");
        Assert.Equal("Hund & नमस्", field.Text);
        // Selects from the cursor, which stands behind "& ", back to the start. Cutting then takes
        // "Hund & " and leaves the last word.
        Press(Key.LeftShift, Key.Home);
        Press(Key.LeftControl, Key.X);
        Assert.Equal(("नमस्", "Hund & "), (field.Text, world.Input.Clipboard.Text));
        world.Input.Clipboard.Text = "two\nlines";
        Press(Key.LeftControl, Key.A);
        // Set while the whole text is selected. The paste replaces the selection, turns the line
        // break into a space and stops after five characters: "two l".
        field.CharacterLimit = 5;
        Press(Key.LeftControl, Key.V);
        Assert.Equal("two l", field.Text);
        Press(Key.Enter);
        Assert.Equal("two l", submittedText);
        // Typing twice, deleting, cutting and pasting count once each. Typing a whole string in
        // one frame is one change, and so is a paste that replaces a selection.
        Assert.Equal(5, changeCount);
    }

    [Fact]
    public void A_letter_typed_in_the_same_frame_as_a_click_outside_the_text_field_is_kept()
    {
        var field = AddTextField();
        field.Focus();
        Type("two ");
        // Only queues the letter. The frame run by Click then finds both the letter and the press
        // outside, and has to handle the letter before the field loses its focus.
        world.Input.AddTypedText("k");
        Click(new(10, 10));
        Type("ignored");
        Assert.Equal("two k", field.Text);
    }

    /// <summary>
    /// The position is the centre of the button, measured from the lower left corner of its parent,
    /// which is the canvas if none is given.
    /// </summary>
    Button AddButton(Vector2 position, SceneObject? parent = null)
    {
        var image = new SceneObject("button", parent ?? canvas.Object).Add<Image>();
        image.RectTransform.Place(anchor: default, position, size: new(100, 60), pivot: new(0.5f));
        return image.Object.Add<Button>();
    }

    TextField AddTextField() => new SceneObject("field", canvas.Object).Add<Image>().Object.Add<TextField>();

    (ScrollView View, RectTransform Content, Button Button) AddListWithButton()
    {
        // Centred on the screen, the list shows x from 490 to 790 and y from 160 to 560. Its
        // content is 600 units taller than that, which is how far it can scroll.
        var list = AddBox(canvas.Object).Place(anchor: new(0.5f), position: default, size: new(300, 400));
        list.Object.Add<ClipRect>();
        var content = AddBox(list.Object).Place(anchor: new(0.5f, 1), position: default, size: new(300, 1000));
        var view = list.Object.Add<ScrollView>(view => view.Content = content);
        var button = AddButton(position: default, content.Object);
        // Replaces the size and place given by AddButton: the button now fills the top 300 units
        // of the content and scrolls with it.
        button.Get<RectTransform>()!.Place(anchor: new(0.5f, 1), position: default, size: new(300, 300));
        return (view, content, button);
    }

    static RectTransform AddBox(SceneObject parent) => new SceneObject("box", parent).Add<RectTransform>();

    /// <summary>
    /// Sets the input before running the frame, because the frame is what turns it into presses,
    /// drags and clicks.
    /// </summary>
    void MovePointer(Vector2 position, bool isPressed)
    {
        world.Input.SetPointer(position, isPressed);
        world.RunFrame(0.1f);
    }

    /// <summary>
    /// Takes two frames, so that the press and the release are seen separately. Two calls in a row
    /// are close enough to form a double click.
    /// </summary>
    void Click(Vector2 position)
    {
        MovePointer(position, isPressed: true);
        MovePointer(position, isPressed: false);
    }

    void Type(string text)
    {
        world.Input.AddTypedText(text);
        world.RunFrame(0.1f);
    }

    /// <summary>
    /// Holds the keys together for one frame, so that a modifier and its letter act as a shortcut.
    /// They are released after that frame, and the next frame to run sees them up.
    /// </summary>
    void Press(params Key[] keys)
    {
        foreach (var key in keys)
            world.Input.SetKey(key, isHeld: true);
        world.RunFrame(0.1f);
        foreach (var key in keys)
            world.Input.SetKey(key, isHeld: false);
    }
}
