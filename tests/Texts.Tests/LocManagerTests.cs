using System.Numerics;
using System.Reflection;
using System.Runtime.Loader;
using LocalisationOverrides;
using static Korvu.Texts.LocManager;

namespace Korvu.Records.Tests;

/// <summary>LocManager is static, so each test first loads the same small table and selects English.</summary>
public sealed class LocManagerTests : IDisposable
{
    readonly List<string> errors = [];
    readonly Action<string> originalErrorHandler = Debug.Error;

    public LocManagerTests()
    {
        Debug.Error = errors.Add;
        Load("""
            Empty_Loc_String	English	GERMAN	Spanish	hindi	Italian
            Hello	Hi [0],\n[1]	Hallo [0]	Hola [0]	नमस्ते [0]	Ciao [0]
            
            Praise	{0}Good{/} dog		{0}Buen{/} perro	{0}अच्छा{/}	{0}Bravo{/}
            """);
        SetLanguage(LocLanguages.English);
    }

    public void Dispose() => Debug.Error = originalErrorHandler;

    static void Load(string table) => RuntimeInitialise([new("Test", table.Replace("\n", "\r\n"))]);

    /// <summary>Loads a second copy of LocManager, which has not read any tables yet.</summary>
    static Type LoadCopyWithoutTables() =>
        new AssemblyLoadContext(null).LoadFromAssemblyPath(typeof(LocManager).Assembly.Location)
            .GetType(typeof(LocManager).FullName!)!;

    static LocID Id(string name) => new(name);

    [Theory]
    [InlineData("abc", 1099313834)]
    [InlineData("", 371857150)]
    [InlineData("Empty_Loc_String", 0)]
    [InlineData("CardNameID_25", LocIDs.CardNameID_25)]
    public void A_name_has_the_same_id_at_run_time_and_as_a_constant(string name, int id) =>
        Assert.Equal(id, new LocID(name).locId);

    [Fact]
    public void Values_replace_placeholders_but_empty_values_do_not()
    {
        Assert.Equal("Hi Rex,\n[1]", GetTextViaLocHashID(new LocStruct(Id("Hello"), ["Rex", ""])));
        Assert.Equal("Ciao Rex", GetTextViaLocHashID(new LocStruct(Id("Hello"), ["Rex"]), LocLanguages.Italian));
    }

    [Fact]
    public void A_text_inserted_into_another_one_is_in_the_current_language()
    {
        SetLanguage(LocLanguages.Spanish);
        Assert.Equal("Hallo {0}Buen{/} perro",
            GetTextViaLocHashID(new LocStruct(Id("Hello"), [Id("Praise")]), LocLanguages.German));
    }

    [Theory]
    [InlineData(LocLanguages.English, 1240.5, "1,240.5")]
    [InlineData(LocLanguages.German, 1240.5, "1.240,5")]
    [InlineData(LocLanguages.English, 16.666, "16.67")]
    public void Numbers_are_formatted_for_the_language(LocLanguages language, double value, string text)
    {
        SetLanguage(language);
        Assert.Equal(text, FormatNumber(value));
    }

    [Fact]
    public void Highlights_are_replaced_with_colour_tags_if_colours_are_given()
    {
        Assert.Equal("<color=#FF8000FF>Good</color> dog",
            GetTextViaLocHashID(new LocStruct(Id("Praise"), [new Vector4(1, 0.5f, 0, 1)])));
        Assert.Equal("{0}Good</color> dog", GetTextViaLocHashID(new LocStruct(Id("Praise"), Array.Empty<Vector4>())));
        Assert.Equal("{0}Good{/} dog", GetTextViaLocHashID(Id("Praise")));
    }

    [Fact]
    public void A_failed_lookup_returns_a_status_and_an_error_text()
    {
        Assert.Equal(LocStatus.BadLocHashId, TryGetTextViaLocHashID(Id("Nonsense"), out string text));
        Assert.Equal(MissingText, text);
        Assert.Equal(LocStatus.NoTextFoundForLanguage,
            TryGetTextViaLocHashID(Id("Praise"), LocLanguages.German, out text));
        Assert.StartsWith("Row 2 does not contain any text for Language [German]", text);
        Assert.Equal((LocStatus.Success, ""), (TryGetTextViaLocHashID(0, out text), text));
    }

    [Fact]
    public void Missing_columns_are_reported_and_replaced_by_English()
    {
        Load("Empty_Loc_String\tEnglish\tGerman\tItalian\tHindi\tKlingon\nHello\tHi\nBye\tBye\tb\tc\td\te");

        Assert.Equal("Bye", GetTextViaLocHashID(Id("Bye"), LocLanguages.Spanish));
        Assert.Collection(errors,
            error => Assert.StartsWith(
                "Error parsing 'Test.csv' line 1: Incorrect number of columns (has 1, expected 5)", error),
            error => Assert.StartsWith("Could not find \"Spanish\"", error));
    }

    [Fact]
    public void Switching_languages_wraps_around_and_saves_the_selection()
    {
        LocNotifier.ChangeToPreviousLanguage();
        Assert.Equal((LocLanguages.Hindi, 4),
            (CurrentLanguage, SaveSystem.GetInt(Configuration.SelectedLanguagePlayerPrefsKey, -1)));
        LocNotifier.ChangeToNextLanguage();
        Assert.Equal(LocLanguages.English, CurrentLanguage);
    }

    [Fact]
    public void The_empty_text_needs_no_table()
    {
        var copy = LoadCopyWithoutTables();
        Assert.Equal("", copy.GetMethod(nameof(GetTextViaLocHashID), [typeof(int)])!.Invoke(null, [0]));
        Assert.Null(copy.GetField("allLanguageStrings", BindingFlags.NonPublic | BindingFlags.Static)!.GetValue(null));
    }

    [Fact]
    public void Loading_the_tables_does_not_change_the_selected_language()
    {
        var copy = LoadCopyWithoutTables();
        var currentLanguage = copy.GetProperty(nameof(CurrentLanguage))!;
        copy.GetMethod(nameof(SetLanguage))!.Invoke(null,
            [Enum.Parse(currentLanguage.PropertyType, nameof(LocLanguages.Hindi))]);
        Assert.NotNull(copy.GetProperty(nameof(AllLanguageStrings))!.GetValue(null));
        Assert.Equal(nameof(LocLanguages.Hindi), currentLanguage.GetValue(null)!.ToString());
    }
}
