using Korvu.Records.Content;

namespace Korvu.Authoring.Tests;

/// <summary>What the tool writes has to be what it would write now: a card that changed without its text lies to the player.</summary>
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
        Assert.Equal(CreatureLooks.Roll(files), File.ReadAllLines(Path.Combine(files.Folder, "tables", "KorvuLooks.tsv")));
}
