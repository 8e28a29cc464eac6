using Grimtread.Client.Platform.Storage;
using Grimtread.Model.Accounts;
using Grimtread.Model.Tutorials;
using Vek.Cloud.Client.Inventory;
using Vek.Engine.Storage;

namespace Grimtread.Client.Session.Profile;

public partial class LocalProfile
{
    /// <summary>
    /// The tutorial's progress. Stages reached in a battle can't be sent to the lobby server, so a copy on the device carries them to the
    /// next login, even when the game is closed before.
    /// </summary>
    public sealed class TutorialData
    {
        private const string UnsentStageKey = "tutorial_unsent_stage";
        private const byte RenamingStage = (byte)TutorialStageType.Renaming;
        private const byte LastStage = (byte)TutorialStageType.Completed;

        private readonly InventoryItem<bool> _isCompleted = Item<bool>(InventoryCode.Tutorial.IsCompleted);
        private readonly InventoryItem<byte> _currentStage = Item<byte>(InventoryCode.Tutorial.CurrentStage);
        private byte _localStage = (byte)StoredSettings.GetInt(UnsentStageKey);
        private bool _isReconciling;

        /// <summary>True once the stage has been received from the server, or set for an offline tutorial.</summary>
        public bool IsInitialized => _currentStage.IsInitialized;

        public bool IsCompleted => _isCompleted.ValueOrDefault;

        /// <summary>The later of the local stage and the server's. Reading it sends the inventory, so don't do that every frame.</summary>
        public byte CurrentStage
        {
            get
            {
                _localStage = Math.Min(Math.Max(_localStage, _currentStage.ValueOrDefault), LastStage);
                if (IsInitialized && !_isReconciling)
                    Reconcile();

                return _localStage;
            }

            set
            {
                _localStage = Math.Min(value, LastStage);
                _currentStage.Value = _localStage;
                if (value >= LastStage)
                    _isCompleted.Value = true;

                if (value >= RenamingStage)
                {
                    StoredSettings.SetInt(UnsentStageKey, _localStage);
                    LocalStorage.IsBattleTutorialCompleted = true;
                }

                Sync();
            }
        }

        /// <summary>Drops the copy on the device if the server's profile, which has just arrived, has caught up with it.</summary>
        public void OnLogin()
        {
            if (_currentStage.Value >= StoredSettings.GetInt(UnsentStageKey))
                StoredSettings.Delete(UnsentStageKey);
        }

        /// <summary>Starts over, also for a player who has completed the tutorial.</summary>
        public void Restart()
        {
            _isCompleted.Value = false;
            CurrentStage = 0;
        }

        /// <summary>Clears the local copy before an offline tutorial.</summary>
        public void ResetLocal() => _localStage = 0;

        // The writes raise change events, whose handlers may read the stage again.
        private void Reconcile()
        {
            _isReconciling = true;
            try
            {
                if (_currentStage.Value != _localStage)
                    SetAndSync(_currentStage, _localStage);

                if (_localStage == LastStage)
                    SetAndSync(_isCompleted, true);
            }
            finally
            {
                _isReconciling = false;
            }
        }
    }
}
