using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Engine.Scenes;
using Korvu.Engine.Text;

namespace Korvu.Engine.Tests;

/// <summary>Tests lists, buttons and text fields without a window, on a screen of 1280 x 720.</summary>
public sealed class WidgetTests : IDisposable
{
    readonly World world = new();
    readonly Canvas canvas = new SceneObject("canvas").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_long_list_creates_cells_only_for_its_visible_entries()
    {
        var (createdCellCount, filledIndices) = (0, new List<int>());
        var viewport = AddBox(canvas.Object).Place(new(0.5f), default, new(320, 400));
        var content = AddBox(viewport.Object);
        content.FillPart(new(0, 1), Vector2.One);
        content.Pivot = new(0.5f, 1);
        var view = viewport.Object.Add<ScrollView>(view => view.Content = content);
        var cells = content.Object.Add<CellLayout>(cells =>
        {
            (cells.CellSize, cells.Spacing) = (new(100, 90), new(10));
            cells.CreateCell = parent =>
            {
                createdCellCount++;
                return AddBox(parent).Object;
            };
            cells.FillCell = (_, index) => filledIndices.Add(index);
        });
        cells.Count = 1100;
        // The cells are only created at the end of the frame, but scrolling already needs the length of the whole list.
        cells.ScrollToCell(600, atOnce: true);
        UpdateLayout();
        Assert.Equal(3, cells.ColumnCount);
        Assert.Equal(Math.Ceiling(1100 / 3f) * 100 - 10, content.Size.Y);
        Assert.NotNull(cells.FindCell(600));
        var offsetFromCenter = viewport.Object.WorldMatrix.Translation.Y - cells.FindCell(600)!.Position.Y;
        Assert.InRange(offsetFromCenter, -50, 50);

        view.NormalizedPosition = new(0, 1);
        UpdateLayout();
        Assert.NotNull(cells.FindCell(1099));
        Assert.Null(cells.FindCell(600));
        Assert.InRange(createdCellCount, 12, 33);

        filledIndices.Clear();
        world.RunFrame(0.1f);
        Assert.Empty(filledIndices);
        // The list becomes shorter while it is scrolling. It must not scroll beyond its new end.
        cells.ScrollToCell(1000);
        cells.Count = 4;
        for (var i = 0; i < 10; i++)
            world.RunFrame(0.1f);
        Assert.Equal([0, 1, 2, 3], filledIndices.Order());
        Assert.Equal(4, content.Object.Children.Count(child => child.IsActive));
    }

    [Fact]
    public void A_scrolled_list_that_shrinks_returns_to_its_new_end()
    {
        var list = AddBox(canvas.Object).Place(new(0.5f), default, new(320, 400));
        var viewport = AddBox(list.Object);
        viewport.Fill(0, 0, 40);
        var content = AddBox(viewport.Object).Place(new(0, 1), default, new(280, 2000));
        var view = list.Object.Add<ScrollView>(view => view.Content = content);
        UpdateLayout();
        view.OnWheel(-30);
        WaitForScrolling();
        Assert.Equal(1600, content.AnchoredPosition.Y, 0.5f);

        content.Resize(new(280, 1000));
        WaitForScrolling();
        Assert.Equal(600, content.AnchoredPosition.Y, 0.5f);

        void WaitForScrolling()
        {
            for (var i = 0; i < 40; i++)
                world.RunFrame(0.05f);
        }
    }

    [Fact]
    public void An_open_popup_receives_all_keyboard_input()
    {
        var screenField = AddField(canvas.Object);
        screenField.Focus();
        Type("a");
        var clickedButtons = new List<string>();
        AddEnterButton(canvas.Object, "screen");

        var popup = AddBox(canvas.Object).Object;
        popup.Add<FocusScope>();
        var (firstPopupField, secondPopupField) = (AddField(popup), AddField(popup));
        AddEnterButton(popup, "popup");
        Type("b");
        Assert.Equal("a", screenField.Text);

        secondPopupField.IsInteractable = false;
        secondPopupField.Focus();
        // A disabled field remembers typed letters and inserts them when it is enabled.
        Type("c");
        Assert.Equal("", secondPopupField.Text);
        secondPopupField.IsInteractable = true;
        world.RunFrame(0.1f);
        Type("d");
        Press(Key.Tab);
        Type("e");
        Assert.Equal(("e", "cd"), (firstPopupField.Text, secondPopupField.Text));

        Press(Key.Enter);
        popup.Destroy();
        world.RunFrame(0.1f);
        Press(Key.Enter);
        Assert.Equal(["popup", "screen"], clickedButtons);

        void AddEnterButton(SceneObject parent, string name)
        {
            var button = AddBox(parent).Object.Add<Button>();
            button.OnClick += () => clickedButtons.Add(name);
            button.Object.Add<Shortcut>().Key = Key.Enter;
        }
    }

    [Fact]
    public void A_shortcut_ignores_keys_that_are_pressed_before_its_delay_has_passed()
    {
        var screen = AddBox(canvas.Object).Object;
        var clickCount = 0;
        AddBox(screen).Object.Add<Button>(button =>
        {
            button.OnClick += () => clickCount++;
            button.Object.Add<Shortcut>(shortcut => (shortcut.Key, shortcut.Delay) = (Key.Enter, 0.5f));
        });
        for (var visit = 1; visit <= 2; visit++)
        {
            screen.SetActive(true);
            // This long first frame must not use up the delay, because the player only sees the button after it.
            world.RunFrame(2);
            Press(Key.Enter);
            Press(Key.Enter);
            Assert.Equal(visit - 1, clickCount);
            Press(Key.Enter);
            Assert.Equal(visit, clickCount);
            screen.SetActive(false);
        }
    }

    [Fact]
    public void A_shortcut_accepts_a_key_that_is_pressed_shortly_before_its_button_is_active()
    {
        var popup = AddBox(canvas.Object).Object;
        var group = popup.Add<CanvasGroup>();
        var clickCount = 0;
        var button = AddBox(popup).Object.Add<Button>();
        button.OnClick += () => clickCount++;
        button.Object.Add<Shortcut>().Key = Key.Escape;

        // This key press is already too old when the button becomes active.
        group.IsInteractable = false;
        Press(Key.Escape);
        UpdateLayout();
        group.IsInteractable = true;
        world.RunFrame(0.1f);
        Assert.Equal(0, clickCount);

        group.IsInteractable = false;
        Press(Key.Escape);
        group.IsInteractable = true;
        UpdateLayout();
        Assert.Equal(1, clickCount);
    }

    [Fact]
    public void Escape_leaves_the_text_field_first_and_then_the_screen()
    {
        var escapeClickCount = 0;
        // One button is added before the text field and one after it, because the order must not matter.
        AddEscapeButton();
        var field = AddBox(canvas.Object).Object.Add<TextField>(static field => field.CapturesKeys = true);
        AddEscapeButton();
        field.Focus();
        Press(Key.Escape);
        Assert.Equal((false, 0), (field.HasFocus, escapeClickCount));
        Press(Key.Escape);
        Assert.Equal(1, escapeClickCount);

        void AddEscapeButton()
        {
            var button = AddBox(canvas.Object).Object.Add<Button>();
            button.OnClick += () => escapeClickCount++;
            button.Object.Add<Shortcut>().Key = Key.Escape;
        }
    }

    /// <summary>Half a second separates two clicks, but not if it is a single slow frame.</summary>
    [Theory]
    [InlineData(1, 0.05f, 0)]
    [InlineData(1, 0.5f, 0)]
    [InlineData(10, 0.05f, 1)]
    public void The_second_click_of_a_double_click_does_not_press_a_button_that_the_first_one_opened(int frameCount,
        float frameSeconds, int expectedClickCount)
    {
        var clickCount = 0;
        Click();
        var area = AddBox(canvas.Object);
        area.Fill();
        area.Object.Add<Image>();
        area.Object.Add<Button>().OnClick += () => clickCount++;
        for (var i = 0; i < frameCount; i++)
            world.RunFrame(frameSeconds);
        Click();
        Assert.Equal(expectedClickCount, clickCount);

        void Click()
        {
            foreach (var isPressed in (ReadOnlySpan<bool>)[true, false])
            {
                world.Input.SetPointer(new(640, 360), isPressed);
                world.RunFrame(0.02f);
            }
        }
    }

    /// <summary>Runs two frames, because the changes of a frame are only laid out in the next one.</summary>
    void UpdateLayout()
    {
        world.RunFrame(0.1f);
        world.RunFrame(0.1f);
    }

    static RectTransform AddBox(SceneObject parent) => RectTransform.Of(new SceneObject("box", parent));

    static TextField AddField(SceneObject parent) => AddBox(parent).Object.Add<TextField>();

    void Type(string text)
    {
        world.Input.AddTypedText(text);
        world.RunFrame(0.1f);
    }

    void Press(Key key)
    {
        world.Input.SetKey(key, true);
        world.RunFrame(0.1f);
        world.Input.SetKey(key, false);
        world.RunFrame(0.1f);
    }
}
