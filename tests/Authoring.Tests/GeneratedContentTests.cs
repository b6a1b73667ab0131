using Korvu.Records.Content;

namespace Korvu.Authoring.Tests;

/// <summary>
/// Checks that the generated content is up to date. Otherwise a changed card would show its old text.
/// </summary>
public class GeneratedContentTests
{
    static readonly ContentFiles files = new(ContentFiles.DefaultFolder);

    [Fact]
    public void Stored_card_and_power_texts_are_up_to_date()
    {
        var path = Path.Combine(files.Folder, "texts", "Loc_Strings.tsv");
        var stored = new TextFile(path);
        var current = new TextFile(path);
        CardTexts.UpdateTexts(current, files);

        Assert.Equal(stored.Lines, current.Lines);
    }

    [Fact]
    public void Stored_creature_looks_are_up_to_date() =>
        Assert.Equal(KorvuLooks.CreateTableLines(files),
            File.ReadAllLines(Path.Combine(files.Folder, "tables", "KorvuLooks.tsv")));
}
