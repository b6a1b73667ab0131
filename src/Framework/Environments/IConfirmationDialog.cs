namespace Quorvell.Interfaces;

/// <summary>Asks the player a question with the answers yes and no.</summary>
public interface IConfirmationDialog
{
    /// <summary>Returns false if the question cannot be shown. Neither callback is called then.</summary>
    bool ShowDialog(Action _onConfirm, Action _onDecline);
}
