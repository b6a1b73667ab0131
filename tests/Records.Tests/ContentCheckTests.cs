/*
 * Runs ContentCheck over small content folders that the tests write themselves, and looks for the
 * expected fault among those returned. WriteTable and WriteText put files into the tables and
 * texts subfolders of a temporary folder, one row per line, so the line number of a row is known
 * in advance. xUnit creates a new instance of the class for each test case, so the cases share no
 * files, and Dispose deletes the folder afterwards. The assertions search for one fault and don't
 * compare the whole list, since such sparse content may raise others too.
 */
using Korvu.Records.Content;

namespace Korvu.Records.Tests;

public sealed class ContentCheckTests : IDisposable
{
    readonly string contentFolder = Directory.CreateTempSubdirectory("content").FullName;

    public void Dispose() => Directory.Delete(contentFolder, recursive: true);

    /// <summary>
    /// The only content besides the row is the card set Curly and a note. So the set "Straight" is
    /// unknown, card 5 doesn't exist, no text is found for the effect's name, and the deck [1] has
    /// 1 card in place of 40. The last argument is a fragment that has to occur somewhere in the
    /// reason.
    /// </summary>
    [Theory]
    [InlineData("Cards", """{"id":1,"colour":"red"}""", "Could not find member 'colour'")]
    [InlineData("Cards", """{"id":1,"type":"Fihgter"}""", "Error converting value \"Fihgter\"")]
    [InlineData("Cards", """{"id":1,"set":"Straight"}""", "There is no card set \"Straight\".")]
    [InlineData("Cards", """{"id":1,"set":"Curly","type":"Fighter"}""", "A card is a fighter or a weapon with life")]
    [InlineData("Cards", """{"id":2,"maxCopies":2,"rarity":"Legendary"}""", "A deck holds 1 copy of a legendary card")]
    [InlineData("Cards", """{"abilities":[{"trigger":"OnEnemySpell","target":"Anyone","effect":"Stun"}]}""",
        "Nothing fires the trigger OnEnemySpell.")]
    [InlineData("Cards", """{"abilities":[{"trigger":"OnPlay","target":"Anyone","effect":"Scry"}]}""",
        "No rule carries out the effect Scry.")]
    [InlineData("Cards", """{"abilities":[{"trigger":"OnDeath","target":"Card_Enemy","effect":"Stun"}]}""",
        "Nobody chooses Card_Enemy when OnDeath fires")]
    [InlineData("Cards",
        """{"type":"Weapon","abilities":[{"trigger":"OnPlay","target":"Card_Enemy","effect":"Stun"}]}""",
        "asked for a target only by the first")]
    [InlineData("Cards", """{"abilities":[{"trigger":"OnPlay","target":"Hero_Enemy","effect":"Stun"}]}""",
        "Stun works on cards, and Hero_Enemy reaches none.")]
    [InlineData("Cards",
        """{"abilities":[{"trigger":"OnPlay","target":"Hero_Player","effect":"DrawCards","values":{"Heal":1}}]}""",
        "DrawCards doesn't read Heal.")]
    [InlineData("Cards",
        """{"abilities":[{"trigger":"OnPlay","target":"Hero_Player","effect":"SummonCard","values":{"CardID":5}}]}""",
        "There is no card 5.")]
    [InlineData("Cards", """{"abilities":[{"trigger":"OnPlay","target":"Card_Enemy","effect":"Stun"}]}""",
        "There is no text EffectNameID_5.")]
    [InlineData("Powers", """{"id":"SmokeBomb","grantedBy":["Bald"]}""", "There is no trait \"Bald\".")]
    [InlineData("GameZones", """{"currentId":1,"gameZoneType":"Hand","type":"Static"}""", "The hand is dynamic")]
    [InlineData("PlayerStats", """{"currentId":1,"playerStatType":"Mana","maxValue":20}""",
        "Above 15 an honest player is reported")]
    [InlineData("Masters", """{"id":1,"name":"Nobody Master","level":1,"deck":[1]}""",
        "The deck has 1 cards in place of 40.")]
    [InlineData("Quests", """{"id":1,"counts":"DaysLoggedIn"}""", "The game doesn't count DaysLoggedIn.")]
    public void A_fault_in_a_table_is_reported_with_its_line_and_reason(
        string table, string row, string expectedReason)
    {
        // With this set present, a row that names Curly gets past the check of set names and can
        // fail for the reason under test.
        WriteTable("CardSets", """{"id":1,"category":"Fur","name":"Curly"}""");
        WriteTable(table, """{"note":"Anything may be said here."}""", row);

        Assert.Contains(ContentCheck.Run(contentFolder), fault => fault.FileLine.FileName == $"tables/{table}.json"
            && fault.FileLine.LineNumber == 3
            && fault.Reason.Contains(expectedReason));
    }

    [Fact]
    public void A_Korvu_without_enough_cards_for_a_deck_is_reported()
    {
        // Of the cards below, ids 1 to 14 are Curly and 15 to 20 Raderidaz, but 19 and 20 are no
        // starters. That leaves 14 + 4 = 18 starting cards; if all 20 counted, they would give 40
        // copies and no fault.
        WriteTable("CardSets", """{"id":1,"category":"Fur","name":"Curly"}""",
            """{"id":88,"kind":"Discipline","name":"Raderidaz"}""");
        // A deck needs 40 cards, but gets only 36: two copies of each of the 18 starting cards.
        WriteTable("Cards",
            [.. Enumerable.Range(1, 20)
                .Select(id =>
                    $$"""{"id":{{id}},"set":"{{(id < 15 ? "Curly" : "Raderidaz")}}","starter":{{(id < 19 ? "true" : "false")}}}""")]);
        File.WriteAllText(Path.Combine(contentFolder, "tables", "KorvuLooks.tsv"),
            LooksFile.Header + "\n7\tCurly\t\t\t\t\t\tCommon\tRaderidaz\n");

        // The sparse tables may raise other faults, so only those about filling a deck are
        // compared.
        var deckFaults = ContentCheck.Run(contentFolder).Where(fault => fault.Reason.Contains("fill a deck"));

        Assert.Equal(
            "1 creatures can't fill a deck with Raderidaz starting cards; tables/KorvuLooks.tsv:2 gets 36 of 40.",
            Assert.Single(deckFaults).Reason);
    }

    /// <summary>
    /// In the first case the new card has 3 life in place of 2 at the same cost, and a Raderidaz
    /// card can share a deck with a Curly one. In the second, Moss is a Fur set like Curly, so the
    /// two cards never meet in a deck. In the third, the new spell takes 3 life from an enemy card
    /// in place of 2. In the fourth it draws 3 cards in place of 2 but also takes 4 life from its
    /// own hero, so it isn't better in everything.
    /// </summary>
    [Theory]
    [InlineData("""{"id":1,"name":"Old","set":"Curly","type":"Fighter","cost":2,"attack":2,"life":2}""",
        """{"id":2,"name":"New","set":"Raderidaz","type":"Fighter","cost":2,"attack":2,"life":3}""", true)]
    [InlineData("""{"id":1,"name":"Old","set":"Curly","type":"Fighter","cost":2,"attack":2,"life":2}""",
        """{"id":2,"name":"New","set":"Moss","type":"Fighter","cost":2,"attack":2,"life":3}""", false)]
    [InlineData("""{"id":1,"name":"Old","set":"Curly","type":"Spell","cost":2,"abilities":[{"trigger":"OnPlay","target":"Card_Enemy","effect":"ChangeStats","values":{"Life":-2}}]}""",
        """{"id":2,"name":"New","set":"Raderidaz","type":"Spell","cost":2,"abilities":[{"trigger":"OnPlay","target":"Card_Enemy","effect":"ChangeStats","values":{"Life":-3}}]}""", true)]
    [InlineData("""{"id":1,"name":"Old","set":"Curly","type":"Spell","cost":2,"abilities":[{"trigger":"OnPlay","target":"Hero_Player","effect":"DrawCards","values":{"Amount":2}}]}""",
        """{"id":2,"name":"New","set":"Raderidaz","type":"Spell","cost":2,"abilities":[{"trigger":"OnPlay","target":"Hero_Player","effect":"DrawCards","values":{"Amount":3}},{"trigger":"OnPlay","target":"Hero_Player","effect":"ChangeStats","values":{"Life":-4}}]}""", false)]
    public void A_card_is_reported_only_if_another_is_better_and_fits_in_the_same_deck(
        string card, string possiblyBetterCard, bool isReported)
    {
        WriteTable("CardSets", """{"id":1,"category":"Fur","name":"Curly"}""",
            """{"id":2,"category":"Fur","name":"Moss"}""",
            """{"id":88,"kind":"Discipline","name":"Raderidaz"}""");
        WriteTable("Cards", card, possiblyBetterCard);

        Assert.Equal(isReported, ContentCheck.Run(contentFolder)
            .Exists(fault => fault.Reason.Contains("\"New\" does all that \"Old\" does")));
    }

    /// <summary>
    /// The columns after the key are English, German, Italian, Spanish and Hindi, so a row with
    /// just "Hi" has 1 text of 5. A numbered placeholder such as [0] has to occur in the other
    /// languages if English has it, and card descriptions may not use one at all.
    /// </summary>
    [Theory]
    [InlineData("CardDescID_1\tDeal [S_1_Life]\t[S_1_Life]\t[S_1_Life]\t[S_1_Life]\t ", "There is no text in Hindi.")]
    [InlineData("Hello\tHi [0]\tHallo\tCiao [0]\tHola [0]\t[0]", "German has none where English has [0].")]
    [InlineData("Hello\tHi\tHallo\tCiao\tHola\tनमस्ते OK", "Hindi is written without \"O\".")]
    [InlineData("Hello\tHi\tHallo\tCiao\tHola\t\u0915\u093C", "is not joined to its letter")]
    [InlineData("Hello\tHi", "It has 1 texts in place of 5.")]
    [InlineData("CardDescID_1\t[S_2_Life]\t\t\t\t", "there is no ability 2.")]
    [InlineData("CardDescID_1\t[S_1_Mana]\t\t\t\t", "ability 1 has no Mana.")]
    [InlineData("CardDescID_1\tWins [0] games\t\t\t\t", "A description knows no [0]")]
    public void An_invalid_text_is_reported(string row, string expectedReason)
    {
        // The card has one ability, and that has only Life. So [S_1_Life] can be filled in, while
        // [S_2_Life] asks for a second ability and [S_1_Mana] for a value that the first one
        // lacks.
        WriteTable("Cards",
            """{"id":1,"abilities":[{"trigger":"OnPlay","target":"Anyone","effect":"ChangeStats","values":{"Life":-2}}]}""");
        WriteText(row);

        Assert.Contains(ContentCheck.Run(contentFolder), fault => fault.FileLine.FileName == "texts/Loc_Strings.tsv"
            && fault.FileLine.LineNumber == 2 && fault.Reason.Contains(expectedReason));
    }

    /// <summary>
    /// "SamuraiArmor" passes although its text has a space and the spelling "Armour", so the
    /// comparison has to tolerate both. "KnightArmor" differs in a whole word.
    /// </summary>
    [Theory]
    [InlineData("SamuraiArmor", false)]
    [InlineData("KnightArmor", true)]
    public void A_card_set_whose_name_does_not_match_its_English_text_is_reported(
        string name, bool isReported)
    {
        WriteTable("CardSets", $$"""{"id":1,"category":"Clothes","name":"{{name}}"}""");
        WriteText("CardSetNameID_1\tSamurai Armour\t\t\t\t");

        Assert.Equal(isReported, ContentCheck.Run(contentFolder)
            .Exists(fault => fault.Reason == $"\"{name}\" is called \"Samurai Armour\" by CardSetNameID_1."));
    }

    void WriteText(string row)
    {
        Directory.CreateDirectory(Path.Combine(contentFolder, "texts"));
        File.WriteAllText(Path.Combine(contentFolder, "texts", "Loc_Strings.tsv"),
            $"Empty_Loc_String\tEnglish\tGerman\tItalian\tSpanish\tHindi\n{row}\n");
    }

    /// <summary>
    /// Row n of a call is on line n + 1, because the opening bracket has a line of its own and the
    /// commas stay at the ends of the rows. Tests rely on this for line numbers. A second call with
    /// the same name replaces the table.
    /// </summary>
    void WriteTable(string name, params string[] rows)
    {
        Directory.CreateDirectory(Path.Combine(contentFolder, "tables"));
        File.WriteAllText(Path.Combine(contentFolder, "tables", $"{name}.json"),
            $"[\n{string.Join(",\n", rows)}\n]\n");
    }
}
