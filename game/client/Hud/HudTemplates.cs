using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Hud.Emojis;
using Grimtread.Client.Hud.Missions;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Hud.Overheads;
using Grimtread.Client.Hud.Pointers;
using Grimtread.Client.Hud.Results;
using Grimtread.Client.Hud.Sectors;
using Grimtread.Client.Hud.Status;
using Vek.Engine.Templates;

namespace Grimtread.Client.Hud;

public static class HudTemplates
{
    public static void Register()
    {
        ObjectTemplates.Register(nameof(BattleHud), BattleHud.BuildWidgets);
        ObjectTemplates.Register<InputWidget>(InputWidgetTemplate.Build);
        ObjectTemplates.Register<ControlSectorsWidget>(ControlSectorsTemplate.Build);
        ObjectTemplates.Register<ControlSectorsScoreItem>(ControlSectorsTemplate.BuildScoreRow);
        OverheadTemplates.Register();
        PointerTemplates.Register();
        StatusTemplates.Register();
        MissionTrayTemplates.Register();
        EmojiTemplates.Register();
        ModeTemplates.Register();
        EndTemplates.Register();
        ResultWindowTemplate.Register();
        PlayerInfoTemplates.Register();
        RewardWindowTemplate.Register();
    }
}
