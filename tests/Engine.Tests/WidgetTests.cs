/*
 * Checks scrolling lists, keyboard focus, shortcuts and clicks by driving a world with simulated
 * input. Each test builds its widgets on one overlay canvas, feeds input through world.Input and
 * runs frames, since input and layout take effect only as frames pass. The helpers Type and Press
 * include the frames they need, which matters where tests count time. The list tests share
 * AddLongList, whose callbacks record the cells that are created and filled.
 */
using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Engine.Scenes;
using Korvu.Engine.Text;

namespace Korvu.Engine.Tests;

public sealed class WidgetTests : IDisposable
{
    /// <summary>
    /// Three cells of width 100 with two gaps of 10 fill the view's width of 320 exactly, so the
    /// list has three columns.
    /// </summary>
    const int LongListLength = 1100, CellHeight = 90, CellSpacing = 10;

    readonly World world = new();
    readonly Canvas canvas = new SceneObject("canvas").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);
    readonly List<int> filledIndices = [];
    int createdCellCount;

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_long_list_creates_cells_only_for_its_visible_items_and_fills_them_once()
    {
        var (view, cells) = AddLongList();
        cells.ScrollToCell(600, atOnce: true);
        RunTwoFrames();
        Assert.Equal(3, cells.ColumnCount);
        // 1100 items in three columns need 367 rows. Each takes 90 + 10, and the last has no gap
        // below it: 367 * 100 - 10 = 36690.
        Assert.Equal(Math.Ceiling(LongListLength / 3f) * (CellHeight + CellSpacing) - CellSpacing,
            view.Content!.Size.Y);
        Assert.NotNull(cells.FindCell(600));
        // Rows are 100 apart, so a distance of at most 50 means that the row of item 600 is the
        // one nearest to the centre of the view.
        var cellOffsetFromCenter = view.Object.Position.Y - cells.FindCell(600)!.Position.Y;
        Assert.InRange(cellOffsetFromCenter, -50, 50);

        // A fraction of 1 is the end of the list, so the last item gets a cell and item 600 loses
        // its own.
        view.ScrolledFraction = new(0, 1);
        RunTwoFrames();
        Assert.NotNull(cells.FindCell(LongListLength - 1));
        Assert.Null(cells.FindCell(600));
        // The view is 400 high and shows at least four rows of three, hence 12. The upper limit
        // leaves room for partly visible rows and for both scroll positions, yet is far below the
        // 1100 items.
        Assert.InRange(createdCellCount, 12, 33);

        // A frame without any change must not fill cells again.
        filledIndices.Clear();
        world.RunFrame(0.1f);
        Assert.Empty(filledIndices);
    }

    [Fact]
    public void A_list_that_shrinks_while_it_scrolls_shows_only_its_remaining_items()
    {
        var (view, cells) = AddLongList();
        RunTwoFrames();
        view.ScrolledFraction = new(0, 1);
        RunTwoFrames();
        filledIndices.Clear();
        // The scrolling is still on its way to cell 1000 when the list loses that cell, so the
        // list has to drop or limit its target.
        cells.ScrollToCell(1000);
        cells.Count = 4;
        for (var i = 0; i < 10; i++)
            world.RunFrame(0.1f);
        // Sorting allows any order of filling, but each remaining item must be filled exactly
        // once, with no index from the old list.
        Assert.Equal([0, 1, 2, 3], filledIndices.Order());
        // Only active children count, as surplus cells may stay in the content as long as they are
        // switched off.
        Assert.Equal(4, view.Content!.Object.Children.Count(child => child.IsActive));
    }

    [Fact]
    public void A_scrolled_list_that_shrinks_returns_to_its_new_end()
    {
        var list = AddArea(canvas.Object).Place(new(0.5f), default, new(320, 400));
        var viewport = AddArea(list.Object);
        // The view sits on the outer list, while the visible area is this narrower child. Its
        // height of 400 decides how far the content can scroll.
        viewport.Fill(right: 40);
        var content = AddArea(viewport.Object).Place(new(0, 1), default, new(280, 2000));
        var view = list.Object.Add<ScrollView>(view => view.Content = content);
        RunTwoFrames();
        // Far more notches than needed, so the content must stop at its end: 2000 - 400 = 1600.
        view.OnWheel(notches: -30);
        WaitForScrolling();
        Assert.Equal(1600, content.AnchoredPosition.Y, 0.5f);

        // The old position of 1600 now lies beyond the end, so the list must come back to 1000 -
        // 400 = 600 without further input.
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

        var popup = AddArea(canvas.Object).Object;
        popup.Add<FocusScope>();
        var (firstPopupField, secondPopupField) = (AddField(popup), AddField(popup));
        AddEnterButton(popup, "popup");
        // No field in the popup has the focus yet. The text must still not reach the field behind
        // it, although that one was focused before.
        Type("b");
        Assert.Equal("a", screenField.Text);

        secondPopupField.Focus();
        Type("c");
        // The second field is the popup's last, so Tab must wrap around to its first and not leave
        // the popup.
        Press(Key.Tab);
        Type("d");
        Assert.Equal(("d", "c"), (firstPopupField.Text, secondPopupField.Text));

        Press(Key.Enter);
        // A frame runs before the next key press, so that the popup is gone and its scope no
        // longer claims the keyboard.
        popup.Destroy();
        world.RunFrame(0.1f);
        Press(Key.Enter);
        // One entry for each press shows that the open popup kept Enter from the screen's button,
        // and that this button works again afterwards.
        Assert.Equal(["popup", "screen"], clickedButtons);

        void AddEnterButton(SceneObject parent, string name)
        {
            var button = AddArea(parent).Object.Add<Button>();
            button.OnClick += () => clickedButtons.Add(name);
            button.Object.Add<Shortcut>().Key = Key.Enter;
        }
    }

    [Fact]
    public void Text_typed_for_a_disabled_text_field_is_inserted_when_the_field_is_enabled()
    {
        var field = AddField(canvas.Object);
        field.IsInteractable = false;
        // The field can be focused while it is disabled. Text typed meanwhile is held back and
        // must be inserted before anything typed later, hence "ab".
        field.Focus();
        Type("a");
        Assert.Equal("", field.Text);
        field.IsInteractable = true;
        world.RunFrame(0.1f);
        Type("b");
        Assert.Equal("ab", field.Text);
    }

    [Fact]
    public void A_shortcut_ignores_keys_that_are_pressed_before_its_delay_has_passed()
    {
        var screen = AddArea(canvas.Object).Object;
        var clickCount = 0;
        AddArea(screen).Object.Add<Button>(button =>
        {
            button.OnClick += () => clickCount++;
            button.Object.Add<Shortcut>(shortcut => (shortcut.Key, shortcut.Delay) = (Key.Enter, 0.5f));
        });
        // The second visit shows that the delay starts anew whenever the screen becomes active.
        for (var visit = 1; visit <= 2; visit++)
        {
            clickCount = 0;
            screen.SetActive(true);
            // This long frame counts as only 0.1 seconds of the delay. Each key press takes 0.2 seconds.
            world.RunFrame(2);
            Press(Key.Enter);
            Press(Key.Enter);
            Assert.Equal(0, clickCount);
            // This press begins after 0.1 + 0.2 + 0.2 = 0.5 seconds, just as the delay has passed.
            Press(Key.Enter);
            Assert.Equal(1, clickCount);
            screen.SetActive(false);
        }
    }

    [Fact]
    public void A_shortcut_accepts_a_key_that_is_pressed_shortly_before_its_button_accepts_input()
    {
        var popup = AddArea(canvas.Object).Object;
        var group = popup.Add<CanvasGroup>();
        var clickCount = 0;
        var button = AddArea(popup).Object.Add<Button>();
        button.OnClick += () => clickCount++;
        button.Object.Add<Shortcut>().Key = Key.Escape;

        // This key press is already too old when the button accepts input.
        group.IsInteractable = false;
        Press(Key.Escape);
        RunTwoFrames();
        group.IsInteractable = true;
        world.RunFrame(0.1f);
        Assert.Equal(0, clickCount);

        // Here the key went down about 0.2 seconds before the group accepts input, compared with
        // about 0.4 above, so the press is still recent enough to count.
        group.IsInteractable = false;
        Press(Key.Escape);
        group.IsInteractable = true;
        RunTwoFrames();
        Assert.Equal(1, clickCount);
    }

    [Fact]
    public void Escape_unfocuses_a_text_field_before_it_clicks_a_button()
    {
        var escapeClickCount = 0;
        // The order of the objects must not matter, so there is a button before and after the text field. Escape
        // clicks only one of them.
        AddEscapeButton();
        // With this flag the focused field uses up Escape to give up its focus, and only the next
        // press can reach a shortcut.
        var field = AddArea(canvas.Object).Object.Add<TextField>(static field => field.BlocksButtonShortcuts = true);
        AddEscapeButton();
        field.Focus();
        Press(Key.Escape);
        Assert.Equal((false, 0), (field.HasFocus, escapeClickCount));
        Press(Key.Escape);
        Assert.Equal(1, escapeClickCount);

        void AddEscapeButton()
        {
            var button = AddArea(canvas.Object).Object.Add<Button>();
            button.OnClick += () => escapeClickCount++;
            button.Object.Add<Shortcut>().Key = Key.Escape;
        }
    }

    /// <summary>
    /// The last two cases both wait half a second and differ only in their number of frames.
    /// Elapsed time alone therefore cannot decide what counts as a double click.
    /// </summary>
    [Theory]
    [InlineData(1, 0.05f, 0)]
    // One slow frame between two clicks does not prevent a double click.
    [InlineData(1, 0.5f, 0)]
    // These are two single clicks, so the second one reaches the button.
    [InlineData(10, 0.05f, 1)]
    public void A_double_click_does_not_reach_a_button_that_appears_between_the_two_clicks(int frameCount,
        float frameSeconds, int expectedClickCount)
    {
        var clickCount = 0;
        Click();
        var buttonArea = AddArea(canvas.Object);
        // The button covers the whole canvas, so the second click is certain to land on it.
        buttonArea.Fill();
        buttonArea.Object.Add<Image>();
        buttonArea.Object.Add<Button>().OnClick += () => clickCount++;
        for (var i = 0; i < frameCount; i++)
            world.RunFrame(frameSeconds);
        Click();
        Assert.Equal(expectedClickCount, clickCount);

        // The pointer is pressed in one frame and released in the next, so a click adds 0.04
        // seconds to the waiting time.
        void Click()
        {
            var screenCenter = new Vector2(640, 360);
            foreach (var isPressed in (ReadOnlySpan<bool>)[true, false])
            {
                world.Input.SetPointer(screenCenter, isPressed);
                world.RunFrame(0.02f);
            }
        }
    }

    (ScrollView View, CellLayout Cells) AddLongList()
    {
        // Builds a view of 320 by 400 with a long list inside and returns both, without running a
        // frame; callers do that before they look at cells.
        var viewport = AddArea(canvas.Object).Place(new(0.5f), default, new(320, 400));
        var content = AddArea(viewport.Object);
        // The content spans the view's width and hangs from its top edge. With the pivot at the
        // top as well, it grows downwards when rows are added.
        content.SetAnchorsAndMargins(new(0, 1), Vector2.One);
        content.Pivot = new(0.5f, 1);
        var view = viewport.Object.Add<ScrollView>(view => view.Content = content);
        var cells = content.Object.Add<CellLayout>(cells =>
        {
            (cells.CellSize, cells.Spacing) = (new(100, CellHeight), new(CellSpacing));
            cells.CreateCell = parent =>
            {
                createdCellCount++;
                return AddArea(parent).Object;
            };
            cells.FillCell = (_, index) => filledIndices.Add(index);
        });
        // Set last, when the sizes and both callbacks are in place for the cells that the count
        // calls for.
        cells.Count = LongListLength;
        return (view, cells);
    }

    /// <summary>The second frame lays out what has changed in the first.</summary>
    void RunTwoFrames()
    {
        world.RunFrame(0.1f);
        world.RunFrame(0.1f);
    }

    static RectTransform AddArea(SceneObject parent) => RectTransform.Of(new SceneObject("area", parent));

    static TextField AddField(SceneObject parent) => AddArea(parent).Object.Add<TextField>();

    /// <summary>
    /// The text goes to the world and not to a particular field, so the focus decides who receives
    /// it.
    /// </summary>
    void Type(string text)
    {
        world.Input.AddTypedText(text);
        world.RunFrame(0.1f);
    }

    /// <summary>
    /// Holding and releasing each get their own frame, so that both changes are seen. One press
    /// therefore takes 0.2 seconds.
    /// </summary>
    void Press(Key key)
    {
        world.Input.SetKey(key, isHeld: true);
        world.RunFrame(0.1f);
        world.Input.SetKey(key, isHeld: false);
        world.RunFrame(0.1f);
    }
}
