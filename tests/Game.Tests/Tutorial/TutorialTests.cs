/*
 * Takes a Pupil through the tutorial on a world that talks to a PrivateServer created with
 * teaches: true. The callback given to Learn is where each test does its own work: one fidgets
 * there, the other takes pictures. The first runs without a window and checks the player's deck
 * once Learn returns; the second asserts nothing and leaves PNG files to look at.
 */
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Game.Collection;
using Korvu.Game.Startup;
using Korvu.Game.Tests.Backend;
using Korvu.Game.UI;
using Korvu.Records;
using Korvu.Texts;

namespace Korvu.Game.Tests.Tutorial;

public sealed class TutorialTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_listens_arrives_in_the_hub_with_a_deck_however_much_he_fidgets(bool fidgets)
    {
        using var server = new PrivateServer(teaches: true);
        using var game = new HeadlessGame(server, waitForStart: false);
        var pupil = new Pupil(game.World, game.World.Step);
        pupil.Learn(_ =>
        {
            if (fidgets)
                pupil.Fidget();
        });
        Assert.True(CardService.instance.CurrentPlayerDeck!.IsValid(CardService.instance));
    }

    [Fact]
    public void Every_step_looks_well()
    {
        using var server = new PrivateServer(teaches: true);
        using var world = new World();
        using var window = new GameWindow(world, width: 1280, height: 720) { DrawsFrames = false };
        TextLookup.Connect(world);
        InitScene.Open(world, Task.FromResult(server.Address));
        var pupil = new Pupil(world, world.Step);
        var picture = 0;
        pupil.Learn(lesson =>
        {
            pupil.Watch(2);
            foreach (var language in (ReadOnlySpan<LocLanguages>)[LocLanguages.German, LocLanguages.English])
            {
                LocManager.SetLanguage(language);
                pupil.Watch(1.5f);
                window.Save(Path.Combine(AppContext.BaseDirectory, "pictures", "tutorial", $"{picture:00}-{lesson}-{language}.png"));
            }
            // The number rises once per callback, not per picture, so both languages of a lesson
            // share it, beginning with 00.
            picture++;
        });
    }
}
