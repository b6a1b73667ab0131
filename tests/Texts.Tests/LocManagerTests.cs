/*
 * Tests how LocManager looks up and formats texts, using small tables of tab-separated rows with
 * CRLF line ends. xUnit creates a new instance of the class for each test, so the constructor
 * gives each one the same table, English as the language and an error handler that collects
 * messages in a list. The language, the tables and the handler are static and outlive the
 * instance, so the constructor sets them anew and Dispose puts the handler back. Two tests need a
 * LocManager that has loaded nothing yet, so they load its assembly a second time and reach it
 * through reflection.
 */
using System.Numerics;
using System.Reflection;
using System.Runtime.Loader;
using LocalisationOverrides;
using static Korvu.Texts.LocManager;

namespace Korvu.Texts.Tests;

public sealed class LocManagerTests : IDisposable
{
    readonly List<string> errors = [];
    /// <summary>
    /// Field initialisers run before the constructor body, so this still gets the handler from
    /// before the replacement.
    /// </summary>
    readonly Action<string> originalErrorHandler = Debug.Error;

    public LocManagerTests()
    {
        Debug.Error = errors.Add;
        // In a raw string, \n is a backslash and an n, which LocManager has to turn into a line
        // break. The mixed case in the header, the blank line and the empty German cell of Praise
        // are there on purpose, as lookups must cope with them.
        Load("""
            Empty_Loc_String	English	GERMAN	Spanish	hindi	Italian
            Hello	Hi [0],\n[1]	Hallo [0]	Hola [0]	नमस्ते [0]	Ciao [0]
            
            Praise	{0}Good{/} dog		{0}Buen{/} perro	{0}अच्छा{/}	{0}Bravo{/}
            """);
        SetLanguage(LocLanguages.English);
    }

    public void Dispose() => Debug.Error = originalErrorHandler;

    static void Load(string table) => RuntimeInitialise([new("Test", table.Replace("\n", "\r\n"))]);

    /// <summary>
    /// A new load context gives the assembly its own static fields, which the constructor's Load
    /// has not touched. Its types differ from the ones this class is compiled against, so callers
    /// need reflection and compare languages by name.
    /// </summary>
    static Type LoadFreshLocManager() =>
        new AssemblyLoadContext(name: null).LoadFromAssemblyPath(typeof(LocManager).Assembly.Location)
            .GetType(typeof(LocManager).FullName!)!;

    static LocID Id(string name) => new(name);

    [Theory]
    [InlineData("abc", 1099313834)]
    [InlineData("", 371857150)]
    [InlineData("Empty_Loc_String", 0)]
    [InlineData("CardNameID_25", LocIDs.CardNameID_25)]
    public void The_id_of_a_name_never_changes(string name, int id) =>
        Assert.Equal(id, new LocID(name).locId);

    /// <summary>
    /// Rex replaces [0], but the empty second value leaves [1] in the text.
    /// </summary>
    [Fact]
    public void Only_values_that_are_not_empty_replace_placeholders() =>
        Assert.Equal("Hi Rex,\n[1]", GetTextViaLocHashID(new LocStruct(Id("Hello"), ["Rex", ""])));

    [Fact]
    public void A_text_can_be_looked_up_in_another_language_than_the_current_one() =>
        Assert.Equal("Ciao Rex", GetTextViaLocHashID(new LocStruct(Id("Hello"), ["Rex"]), LocLanguages.Italian));

    /// <summary>
    /// German applies to Hello alone. Praise, inserted as a value, is looked up in Spanish, the
    /// current language.
    /// </summary>
    [Fact]
    public void An_inserted_text_uses_the_current_language()
    {
        SetLanguage(LocLanguages.Spanish);
        Assert.Equal("Hallo {0}Buen{/} perro",
            GetTextViaLocHashID(new LocStruct(Id("Hello"), [Id("Praise")]), LocLanguages.German));
    }

    [Theory]
    [InlineData(LocLanguages.English, 1240.5, "1,240.5")]
    [InlineData(LocLanguages.German, 1240.5, "1.240,5")]
    [InlineData(LocLanguages.English, 16.666, "16.67")]
    public void Numbers_are_formatted_for_the_language(LocLanguages language, double value, string expectedText)
    {
        SetLanguage(language);
        Assert.Equal(expectedText, FormatNumber(value));
    }

    /// <summary>
    /// The 0.5 becomes 80 in the tag, as 0.5 * 255 = 127.5 is rounded up to 128.
    /// </summary>
    [Fact]
    public void Highlights_are_replaced_with_colour_tags_if_colours_are_given()
    {
        Assert.Equal("<color=#FF8000FF>Good</color> dog",
            GetTextViaLocHashID(new LocStruct(Id("Praise"), [new Vector4(1, 0.5f, 0, 1)])));
        // An empty list has no colour for {0}, but {/} is replaced all the same.
        Assert.Equal("{0}Good</color> dog", GetTextViaLocHashID(new LocStruct(Id("Praise"), Array.Empty<Vector4>())));
        Assert.Equal("{0}Good{/} dog", GetTextViaLocHashID(Id("Praise")));
    }

    [Fact]
    public void A_failed_lookup_returns_a_status_and_an_error_text()
    {
        Assert.Equal(LocStatus.BadLocHashId, TryGetTextViaLocHashID(Id("Nonsense"), out string text));
        Assert.Equal(UnknownIdText, text);
        // The German cell of Praise is empty, so the id is known but has no text.
        Assert.Equal(LocStatus.NoTextFoundForLanguage,
            TryGetTextViaLocHashID(Id("Praise"), LocLanguages.German, out text));
        Assert.StartsWith("Row 2 does not contain any text for Language [German]", text);
    }

    /// <summary>
    /// The tuple is evaluated from left to right, so the call has assigned text before it is read.
    /// </summary>
    [Fact]
    public void Looking_up_the_empty_text_succeeds() =>
        Assert.Equal((LocStatus.Success, ""), (TryGetTextViaLocHashID(0, out string text), text));

    [Fact]
    public void Missing_columns_are_reported_and_replaced_by_English()
    {
        // The Hello row has one text for five language columns, and Spanish has no column. The
        // unknown language Klingon adds no error, as Assert.Collection demands exactly two.
        Load("Empty_Loc_String\tEnglish\tGerman\tItalian\tHindi\tKlingon\nHello\tHi\nBye\tBye\tb\tc\td\te");

        Assert.Equal("Bye", GetTextViaLocHashID(Id("Bye"), LocLanguages.Spanish));
        Assert.Collection(errors,
            error => Assert.StartsWith(
                "Error parsing 'Test.csv' line 1: Incorrect number of columns (has 1, expected 5)", error),
            error => Assert.StartsWith("Could not find \"Spanish\"", error));
    }

    [Fact]
    public void Switching_languages_wraps_around()
    {
        LocNotifier.ChangeToPreviousLanguage();
        Assert.Equal(LocLanguages.Hindi, CurrentLanguage);
        LocNotifier.ChangeToNextLanguage();
        Assert.Equal(LocLanguages.English, CurrentLanguage);
    }

    [Fact]
    public void Switching_languages_saves_the_selection()
    {
        const int english = 0, hindi = 4;
        LocNotifier.ChangeToPreviousLanguage();
        Assert.Equal(hindi, GetSavedLanguage());
        LocNotifier.ChangeToNextLanguage();
        Assert.Equal(english, GetSavedLanguage());

        // The default of -1 differs from both expected numbers, so a selection that was not saved
        // fails the test.
        static int GetSavedLanguage() =>
            SaveSystem.GetInt(Configuration.SelectedLanguagePlayerPrefsKey, defaultValue: -1);
    }

    [Fact]
    public void Looking_up_the_empty_text_does_not_load_the_tables()
    {
        var freshLocManager = LoadFreshLocManager();
        Assert.Equal("", freshLocManager.GetMethod(nameof(GetTextViaLocHashID), [typeof(int)])!.Invoke(null, [0]));
        // The private field is read by its name, because reading AllLanguageStrings can load the
        // tables.
        var tables = freshLocManager
            .GetField("allLanguageStrings", BindingFlags.NonPublic | BindingFlags.Static)!.GetValue(null);
        Assert.Null(tables);
    }

    [Fact]
    public void Loading_the_tables_does_not_change_the_selected_language()
    {
        var freshLocManager = LoadFreshLocManager();
        var currentLanguage = freshLocManager.GetProperty(nameof(CurrentLanguage))!;
        freshLocManager.GetMethod(nameof(SetLanguage))!.Invoke(null,
            [Enum.Parse(currentLanguage.PropertyType, nameof(LocLanguages.Hindi))]);
        var tables = freshLocManager.GetProperty(nameof(AllLanguageStrings))!.GetValue(null);
        Assert.NotNull(tables);
        Assert.Equal(nameof(LocLanguages.Hindi), currentLanguage.GetValue(null)!.ToString());
    }
}
