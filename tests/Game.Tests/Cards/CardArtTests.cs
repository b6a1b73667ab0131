/*
 * Checks the data behind the card pictures and the choice of fur for a fighter that holds
 * something. The first test looks up each name that a picture uses in the table that would draw
 * it. The second paints a plain square as the held object and tries many seeds.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Game.Cards.Pictures;
using Korvu.Game.Creatures.Modelling;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Tests.Cards;

public sealed class CardArtTests
{
    [Fact]
    public void Every_card_has_a_picture_that_can_be_painted()
    {
        // A card's picture shows either a Korvu in a pose or an object in motion.
        var posesAndMotions = Stance.All.Keys.Concat(PropPainter.Motions).ToHashSet();
        var traits = TraitMeshes.TraitNamesByCategory.Values.SelectMany(values => values).ToHashSet();
        // One failed condition is enough to list a picture. Names in props without an asterisk are
        // not checked, and an empty look passes because it has no traits to find.
        var faultyPictures = GameTables.Shipped.CardPictures.Where(entry =>
            CardArt.GetForeground(entry.Key) is null
            || !posesAndMotions.Contains(entry.Value.pose)
            || !FacialExpressions.All.ContainsKey(entry.Value.mood)
            || !entry.Value.look.Split(' ', StringSplitOptions.RemoveEmptyEntries).All(traits.Contains)
            // An asterisk marks the name of a 3D model.
            || !entry.Value.props.Split(' ').Where(prop => prop.StartsWith('*'))
                .All(prop => PropModels.All.ContainsKey(prop[1..])));
        // Compares the keys, so a failure names the cards concerned.
        Assert.Empty(faultyPictures.Select(entry => entry.Key));
    }

    [Theory]
    [InlineData("#F4F2F8", "Snow", "Spotted", "Patchwork")]
    [InlineData("#7A4A34", "Cocoa")]
    [InlineData("#FFC93C", "Golden", "Sandy")]
    [InlineData("#2F3560", "Midnight")]
    public void No_fighter_holds_an_object_in_the_colour_of_its_fur(string objectColor, params string[] similarFurs)
    {
        using var surface = SKSurface.Create(new SKImageInfo(320, 320));
        surface.Canvas.Clear(SKColor.Parse(objectColor));
        using var heldObject = surface.Snapshot();
        // The choice depends on the random source, so one seed would prove little.
        for (var seed = 0; seed < 40; seed++)
            Assert.DoesNotContain(FurChoice.ChooseFur(heldObject, new Random(seed)), similarFurs);
    }
}
