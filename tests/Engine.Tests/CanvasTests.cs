using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Engine.Scenes;
using Korvu.Engine.Text;

namespace Korvu.Engine.Tests;

/// <summary>
/// Tests layout and input without a window, on a screen of 1280 x 720. Without a scaler, a canvas has one unit per
/// pixel.
/// </summary>
public sealed class CanvasTests : IDisposable
{
    readonly World world = new();
    readonly Canvas canvas = new SceneObject("canvas").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);

    public void Dispose() => world.Dispose();

    [Fact]
    public void Rectangles_follow_their_anchors_when_the_screen_changes()
    {
        canvas.Object.Add<CanvasScaler>(scaler => scaler.MatchWidthOrHeight = 1);
        var corner = AddBox(canvas.Object).Place(Vector2.One, new(-10, -20), new(200, 100));
        var outer = AddBox(canvas.Object).Fill(left: 50, top: 30);
        var inner = AddBox(outer.Object).FillPart(new(0.5f, 0), Vector2.One);
        world.RunFrame(0.1f);
        Assert.Equal(new(1920, 1080), canvas.RectTransform.Size);

        world.Screen.Resize(2340, 1080);
        world.RunFrame(0.1f);
        Assert.Equal(new(2340, 1080), canvas.RectTransform.Size);
        Assert.Equal(new Vector3(2330, 1060, 0), corner.Object.Position);
        Assert.Equal(new(2290, 1050), outer.Size);
        Assert.Equal(new(1145, 1050), inner.Size);
    }

    [Fact]
    public void A_rectangle_keeps_the_position_that_was_set_on_its_object()
    {
        var box = AddBox(canvas.Object).Place(new(0.5f), new(0, 0), new(100, 100));
        box.Object.LocalPosition += new Vector3(30, 0, 0);
        Assert.Equal(new(30, 0), box.AnchoredPosition);
        world.Screen.Resize(640, 360);
        world.RunFrame(0.1f);
        Assert.Equal(new Vector3(350, 180, 0), box.Object.Position);

        box.Object.SetActive(false);
        box.Object.Position += new Vector3(0, 20, 0);
        box.Object.SetActive(true);
        Assert.Equal(new Vector3(350, 200, 0), box.Object.Position);
        box.Object.Position -= new Vector3(0, 20, 0);

        var newParent = AddBox(canvas.Object).Place(default, new(100, 100), new(50, 50));
        box.Object.SetParent(newParent.Object);
        Assert.Equal(new(225, 55), box.AnchoredPosition);
        world.RunFrame(0.1f);
        Assert.Equal(new Vector3(350, 180, 0), box.Object.Position);
    }

    [Fact]
    public void A_button_blocks_clicks_on_the_button_behind_it_even_while_disabled()
    {
        var (behind, front) = (AddButton(new(600, 300)), AddButton(new(640, 300)));
        var group = front.Object.Add<CanvasGroup>();
        var (behindClicks, frontClicks) = (0, 0);
        behind.OnClick += () => behindClicks++;
        front.OnClick += () => frontClicks++;
        front.OnClick += () => throw new InvalidOperationException("A failing listener must not stop the game.");

        Click(new(640, 300));
        Assert.Equal((0, 1), (behindClicks, frontClicks));
        group.IsInteractable = false;
        Click(new(640, 300));
        Assert.Equal((0, 1), (behindClicks, frontClicks));
        Assert.Equal(SelectableState.Disabled, front.State);
        group.BlocksRaycasts = false;
        // This click comes so soon that it may belong to a double click. It must not reach the button behind.
        Click(new(640, 300));
        Assert.Equal((0, 1), (behindClicks, frontClicks));
        world.RunFrame(0.3f);
        Click(new(640, 300));
        Assert.Equal((1, 1), (behindClicks, frontClicks));
    }

    [Fact]
    public void A_click_does_not_count_if_the_pointer_leaves_the_button_before_the_release()
    {
        var clicks = 0;
        var button = AddButton(new(600, 300));
        button.OnClick += () => clicks++;

        MovePointer(new(600, 300), pressed: true);
        Assert.Equal(SelectableState.Pressed, button.State);
        MovePointer(new(600, 500), pressed: true);
        MovePointer(new(600, 500), pressed: false);
        Assert.Equal(0, clicks);

        // If the pointer leaves and is released within one frame, the click counts.
        MovePointer(new(600, 300), pressed: true);
        MovePointer(new(600, 500), pressed: false);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_double_click_on_a_toggle_counts_as_one_click()
    {
        var clicks = 0;
        var button = AddButton(new(640, 300));
        button.IsToggle = true;
        button.OnClick += () => clicks++;

        Click(new(640, 300));
        Click(new(640, 300));
        Assert.Equal(1, clicks);
        for (var i = 0; i < 4; i++)
            world.RunFrame(0.1f);
        Click(new(640, 300));
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void Dragging_a_list_by_one_of_its_buttons_scrolls_and_does_not_click()
    {
        var list = AddBox(canvas.Object).Place(new(0.5f), default, new(300, 400));
        list.Object.Add<ClipRect>();
        var content = AddBox(list.Object).Place(new(0.5f, 1), default, new(300, 1000));
        var view = list.Object.Add<ScrollView>(view => view.Content = content);
        var clicks = 0;
        var button = AddButton(default, content.Object);
        button.Get<RectTransform>()!.Place(new(0.5f, 1), default, new(300, 300));
        button.OnClick += () => clicks++;

        MovePointer(new(640, 400), pressed: true);
        MovePointer(new(640, 450), pressed: true);
        MovePointer(new(640, 500), pressed: true);
        Assert.True(view.IsDragging);
        Assert.Equal(50, content.AnchoredPosition.Y, 0.5);
        MovePointer(new(640, 500), pressed: false);
        Assert.Equal(0, clicks);
        for (var i = 0; i < 100; i++)
            world.RunFrame(0.1f);
        Assert.InRange(content.AnchoredPosition.Y, 51, 600);

        view.NormalizedPosition = new(0, 1);
        Assert.Equal(600, content.AnchoredPosition.Y, 0.5);
        view.NormalizedPosition = new(0, 0.5f);
        // The button is under the pointer, but above the visible part of the list.
        Click(new(640, 640));
        Assert.Equal(0, clicks);
    }

    [Fact]
    public void A_column_grows_with_its_texts_and_its_visible_children()
    {
        var column = AddBox(canvas.Object).Place(new(0.5f, 1), default, new(300, 10));
        column.Object.Add<StackLayout>(stack =>
            (stack.Spacing, stack.StretchesChildren, stack.FitsContent) = (new(10), true, true));
        var text = new SceneObject("text", column.Object).Add<TextMesh>(text => (text.Text, text.Size) = ("one", 40));
        text.Object.Add<ContentFitter>();
        var box = AddBox(column.Object).Place(new(0.5f), default, new(50, 50));
        world.RunFrame(0.1f);
        world.RunFrame(0);
        Assert.Equal(new(300, 48 + 10 + 50), column.Size);

        text.Text = "one\ntwo";
        world.RunFrame(0);
        Assert.Equal(new(300, 96 + 10 + 50), column.Size);
        box.Object.SetActive(false);
        world.RunFrame(0);
        Assert.Equal(new(300, 96), column.Size);
        AddBox(column.Object).Place(new(0.5f), default, new(50, 30));
        world.RunFrame(0);
        Assert.Equal(new(300, 96 + 10 + 30), column.Size);
    }

    [Fact]
    public void A_fitted_text_is_as_wide_as_its_content_up_to_a_limit()
    {
        var text = new SceneObject("text", canvas.Object).Add<TextMesh>(text => (text.Text, text.Size) = ("Hi", 40));
        text.Object.Add<ContentFitter>(fitter => (fitter.FitsWidth, fitter.MaxWidth, fitter.Margin) =
            (true, 300, new(20, 10)));
        world.RunFrame(0);
        Assert.InRange(text.RectTransform.Size.X, 40, 100);
        text.Text = "Hi there, who let all these dogs out?";
        world.RunFrame(0);
        Assert.InRange(text.RectTransform.Size.X, 200, 300);
        Assert.Equal(3 * 48 + 10, text.RectTransform.Size.Y, 0.1);
        Assert.Equal(3, text.Layout.LineCount);
    }

    [Fact]
    public void A_text_field_supports_the_usual_keys_for_editing()
    {
        var field = new SceneObject("field", canvas.Object).Add<Image>().Object.Add<TextField>();
        var (submittedText, changeCount) = ("", 0);
        field.OnSubmitted += text => submittedText = text;
        field.OnChanged += _ => changeCount++;
        field.Focus();

        Type("Hund नमस्ते");
        Assert.Equal("Hund नमस्ते", field.Text);
        // A letter and its vowel mark are deleted together.
        Press(Key.Backspace);
        Assert.Equal("Hund नमस्", field.Text);
        Press(Key.LeftControl, Key.Left);
        Type("& ");
        Assert.Equal("Hund & नमस्", field.Text);
        Press(Key.LeftShift, Key.Home);
        Press(Key.LeftControl, Key.X);
        Assert.Equal(("नमस्", "Hund & "), (field.Text, world.Input.Clipboard.Text));
        world.Input.Clipboard.Text = "two\nlines";
        Press(Key.LeftControl, Key.A);
        field.CharacterLimit = 5;
        Press(Key.LeftControl, Key.V);
        Assert.Equal("two l", field.Text);
        Press(Key.Enter);
        Assert.Equal("two l", submittedText);
        Assert.Equal(5, changeCount);

        // In a slow frame, the last letter and a click outside the field arrive together. The letter must not be lost.
        Press(Key.Backspace);
        world.Input.AddTypedText("k");
        Click(new(10, 10));
        Type("ignored");
        Assert.Equal("two k", field.Text);
    }

    Button AddButton(Vector2 position, SceneObject? parent = null)
    {
        var image = new SceneObject("button", parent ?? canvas.Object).Add<Image>();
        image.RectTransform.Place(default, position, new(100, 60), new(0.5f));
        return image.Object.Add<Button>();
    }

    static RectTransform AddBox(SceneObject parent) => new SceneObject("box", parent).Add<RectTransform>();

    void MovePointer(Vector2 position, bool pressed)
    {
        world.Input.SetPointer(position, pressed);
        world.RunFrame(0.1f);
    }

    void Click(Vector2 position)
    {
        MovePointer(position, pressed: true);
        MovePointer(position, pressed: false);
    }

    void Type(string text)
    {
        world.Input.AddTypedText(text);
        world.RunFrame(0.1f);
    }

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
            world.Input.SetKey(key, isHeld: true);
        world.RunFrame(0.1f);
        foreach (var key in keys)
            world.Input.SetKey(key, isHeld: false);
    }
}
