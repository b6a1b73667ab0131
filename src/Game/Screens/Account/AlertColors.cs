/*
 * Shares one green for success and one red for failure.
 */
namespace Korvu.Game.Screens.Account;

static class AlertColors
{
    public static readonly Color Success = Color.Parse("#45BA62"), Failure = Color.Parse("#E5434A");
}
