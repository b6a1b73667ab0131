/*
 * Fails when the stored tables differ from what the generators now create from the content files.
 */
using Korvu.Records.Content;

namespace Korvu.Authoring.Tests;

public class GeneratedContentTests
{
    static readonly ContentFiles files = new(ContentFiles.DefaultFolder);

    [Fact]
    public void Generated_texts_are_up_to_date()
    {
        var path = Path.Combine(files.Folder, "texts", "Loc_Strings.tsv");
        var storedTexts = new TextTable(path);
        // A second copy is needed because UpdateTexts changes the table it gets, and a table
        // compared with itself would always be equal.
        var updatedTexts = new TextTable(path);
        CardTexts.UpdateTexts(updatedTexts, files);

        Assert.Equal(updatedTexts.Lines, storedTexts.Lines);
    }

    [Fact]
    public void Generated_Korvu_looks_are_up_to_date() =>
        Assert.Equal(KorvuLooks.CreateTableLines(files),
            File.ReadAllLines(Path.Combine(files.Folder, "tables", "KorvuLooks.tsv")));
}
