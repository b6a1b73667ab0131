using Korvu.Records.Content;

namespace Korvu.Authoring.Tests;

/// <summary>The generated content must be up to date. Otherwise a changed card would show its old text.</summary>
public class GeneratedContentTests
{
    static readonly ContentFiles files = new(ContentFiles.DefaultFolder);

    [Fact]
    public void Card_and_power_texts_say_what_the_abilities_do()
    {
        var path = Path.Combine(files.Folder, "texts", "Loc_Strings.tsv");
        var stored = new TextFile(path);
        var current = new TextFile(path);
        CardTexts.Fill(current, files);

        Assert.Equal(stored.Lines, current.Lines);
    }

    [Fact]
    public void Creature_looks_follow_from_the_traits() =>
        Assert.Equal(CreatureLooks.CreateLooks(files),
            File.ReadAllLines(Path.Combine(files.Folder, "tables", "KorvuLooks.tsv")));
}
