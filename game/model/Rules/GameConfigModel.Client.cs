using Newtonsoft.Json;

namespace Grimtread.Model.Rules;

/// <summary>The settings that only affect the client's presentation and input.</summary>
public partial class GameConfigModel
{
    /// <summary>Accepted, but unused.</summary>
    [Serializable]
    public sealed class InteractionModel
    {
        [JsonProperty("vehicle_size")]
        public float VehicleSize { get; set; } = 0.3f;

        [JsonProperty("vehicle_strength")]
        public float VehicleStrength { get; set; } = 0.3f;

        [JsonProperty("misc_size")]
        public float MiscSize { get; set; } = 0.8f;

        [JsonProperty("misc_strength")]
        public float MiscStrength { get; set; } = 1;

        [JsonProperty("explosion_size")]
        public float ExplosionSize { get; set; } = 0.2f;

        [JsonProperty("explosion_strength")]
        public float ExplosionStrength { get; set; } = 1;
    }

    /// <summary>The render queues: higher numbers are drawn later. Accepted, but unused.</summary>
    [Serializable]
    public sealed class RenderQueueModel
    {
        [JsonProperty("circle_aim")]
        public int CircleAim { get; set; } = 3600;

        [JsonProperty("mines")]
        public int Mines { get; set; } = 3510;

        [JsonProperty("building")]
        public int Building { get; set; } = 3500;

        [JsonProperty("linear_aim")]
        public int LinearAim { get; set; } = 3200;

        [JsonProperty("transparent_vehicle")]
        public int TransparentVehicle { get; set; } = 3110;

        [JsonProperty("tree")]
        public int Tree { get; set; } = 3100;

        [JsonProperty("opaque_vehicle")]
        public int OpaqueVehicle { get; set; } = 3100;

        [JsonProperty("transparent_tree")]
        public int TransparentTree { get; set; } = 3090;

        [JsonProperty("underlay")]
        public int Underlay { get; set; } = 3000;

        [JsonProperty("small_object")]
        public int SmallObject { get; set; } = 2900;
    }

    /// <summary>Vehicle presentation, such as the health fractions below which it shows sparks, smoke and fire.</summary>
    [Serializable]
    public sealed class VehicleModel
    {
        /// <summary>A vehicle's maximum steering angle, in degrees.</summary>
        [JsonProperty("change_dir_angle")]
        public float ChangeDirAngle { get; set; } = 100;

        [JsonProperty("health_percent_for_sparks")]
        public float HealthPercentForSparks { get; set; } = 0.9f;

        [JsonProperty("health_percent_for_smoke")]
        public float HealthPercentForSmoke { get; set; } = 0.6f;

        [JsonProperty("health_percent_for_fire")]
        public float HealthPercentForFire { get; set; } = 0.3f;
    }

    [Serializable]
    public sealed class UserInterfaceModel
    {
        [JsonProperty("ability_indicator_ignoring_widget_size")]
        public float AbilityIndicatorIgnoringWidgetSize { get; set; } = 175;
    }

    /// <summary>The template of the support email.</summary>
    [Serializable]
    public sealed class SupportModel
    {
        [JsonProperty("email")]
        public string Email { get; set; } = OutsideServices.Current.SupportEmail;

        [JsonProperty("title")]
        public string Title { get; set; } = "Grim Tread: Support";

        [JsonProperty("text")]
        public string Text { get; set; } = "Write your message here...";
    }

    /// <summary>The settings of the aim joystick.</summary>
    [Serializable]
    public sealed class JoysticAttackModel
    {
        [JsonProperty("smoothness_direction_aim")]
        public float Smoothness_DirectionAim { get; set; } = 0.1f;

        [JsonProperty("smoothness_position_aim")]
        public float Smoothness_PositionAim { get; set; } = 0.65f;

        /// <summary>The dead zone, as a fraction of the joystick's travel.</summary>
        [JsonProperty("death_area")]
        public float DeathArea { get; set; } = 0.2f;

        [JsonProperty("radius_expansion")]
        public float RadiusExpansion { get; set; } = 1.05f;

        [JsonProperty("radius_extention_direction_aim")]
        public float RadiusExtention_DirectionAim { get; set; } = 2;

        [JsonProperty("radius_extention_position_aim")]
        public float RadiusExtention_PositionAim { get; set; } = 3;
    }
}
