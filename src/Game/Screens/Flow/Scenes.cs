using Korvu.Environment;
using Korvu.Game.Audio;
using Korvu.Game.Tutorial.Match;

namespace Korvu.Game.Screens.Flow;

static class Scenes
{
    public static void Register(World world)
    {
        // The menus themselves are panels, which do not belong to a scene. The camera only shows a black background.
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
