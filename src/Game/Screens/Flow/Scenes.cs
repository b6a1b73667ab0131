using Korvu.Environment;
using Korvu.Game.Audio;
using Korvu.Game.Tutorial.Match;

namespace Korvu.Game.Screens.Flow;

/// <summary>Registers the scenes for the menus and for matches.</summary>
static class Scenes
{
    public static void Register(World world)
    {
        // The menus are not part of this scene, because panels exist independently of scenes.
        world.Register(SceneNames.lobby, static _ =>
        {
            new SceneObject("Camera").Add<Camera>(static camera => camera.LayerMask = 0);
            new SceneObject("Music").Add<Au_MusicInit>();
        });
        world.Register(SceneNames.battle, static _ => BattleScene.CreateObjects());
        world.Register(SceneNames.ftueArena, static _ =>
        {
            GameplayService.Instance!.enviornmentID = (int)EnvironmentId.TorviksBackyard;
            BattleScene.CreateObjects<FTUE_MasterServerManager>();
        });
    }
}
